import type { Returning } from '../../../contract/profiles';
import { framework } from '../../../plugins/framework';
import { act } from '../../../ui/action';
import type { CardKind } from '../../../ui/card_kind';
import { clean, draw, html } from '../../../ui/markup';
import { trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { markTab } from '../../../ui/tabs';

const STATS = {
  kills: 'Kills',
  days_played: 'Days Played',
  jobs: 'Jobs Done',
  wins: 'Fights Won',
  bounties: 'Bounties',
  losses: 'Fights Lost',
  deaths: 'Deaths',
};

/** For players who come from a game of the same family: what they did there, whom they know, and their reward. */
export const og_modal: CardKind<Returning> = {
  draw({ data }) {
    const stats = Object.entries(STATS).map(([key, name]) => ({ name, value: data.stats?.[key] ?? 0 }));
    return html('sister_app_modal_template', { ...data, stats });
  },
  taps: {
    'click .og-alert-close': (card) => card.close(true),
    'click .ot-og-modal-tab'({ element }, tab) {
      markTab(tab);
      for (const page of element.querySelectorAll<HTMLElement>('.ot-og-modal-content-wrapper')) {
        page.hidden = page.dataset.category !== tab.dataset.category;
      }
    },
    async 'click .ot-og-collect-button'(_card, button) {
      const collected = await act(button, 'collect_ot_reward/', {
        req_id: 'ProfileView.collectOGReward',
        success: ['txn', trueLike],
      });
      if (collected?.message) draw(button.parentElement, clean(collected.message));
    },
    async 'click .bb_ot_invite_friend'(_card, button) {
      const invited = await act(button, path('add_ot_friend', button.dataset.uid!), {
        req_id: 'ProfileView.inviteOGPlayer',
        success: ['txn', trueLike],
      });
      if (invited?.success) button.replaceWith('Invited!');
      else if (invited) framework.log('ProfileView :: The invitation was refused');
    },
  },
};
