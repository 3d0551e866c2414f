/*
 * Shows what the squad carries and offers two buttons, one posting the player's invitation to the
 * job chat and one hiring people. The answer is loaded before the card is drawn, and `content`
 * turns it into the inner part. Hiring leaves the card open and draws only that part again.
 */
import { playerField } from '../../../app/loaded_player';
import { postInChat } from '../../../app/share';
import type { ActionPath } from '../../../contract';
import type { SquadTip } from '../../../contract/squad';
import { framework } from '../../../plugins/framework';
import { told } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { act } from '../../../ui/action';
import type { Card, CardKind } from '../../../ui/card_kind';
import { draw, htmlWith, type Markup } from '../../../ui/markup';
import { trueLike } from '../../../ui/outcome';
import { toast } from '../../../ui/toast';
import { tipOnce, tipTaps } from '../frame/tip';
import { tipPage } from './tip';

const part = htmlWith('invite');

/**
 * Serves the first drawing and the one after hiring, so both follow the same rules.
 */
const content = (answer: SquadTip): Markup => {
  const page = tipPage(answer, String(framework.config('slug')), QorLanguage.getDictionary('invite'));
  return part('generals_tip_content_template', page);
};

/** How large the squad is, what it still needs, and two quick ways to make it grow. */
export const hired_tip_modal: CardKind<undefined, SquadTip> = {
  load: () => framework.ask('generals_tip_modal/', { req_id: 'InlineCardView.preRenderHiredTipModal' }),
  draw: ({ answer }) =>
    part('generals_tip_modal_template', {
      tip: tipOnce('generals_tip_first_render'),
      content: content(answer),
    }),
  taps: {
    ...tipTaps,
    'click #bb_tip_recruit': recruit,
    'click #bb_tip_hire': hire,
  },
};

/** Posts the player's invitation where people look for work. */
async function recruit(_card: Card, button: HTMLElement): Promise<void> {
  const posted = await postInChat(playerField('invite_url') || '', 'job');
  if (!posted) {
    toast.failure(QorLanguage.fetch('invite.code_not_shared'));
    return;
  }
  // Locked only after a post that went through; a failed one leaves the button free for another
  // try.
  button.toggleAttribute('disabled', true);
  toast.success(QorLanguage.fetch('invite.recruit_sent'));
}

async function hire(card: Card<undefined, SquadTip>, button: HTMLElement): Promise<void> {
  const hired = await act(button, button.dataset.target as ActionPath<'do_hire'>, {
    req_id: 'GeneralsTipModal.buyGenerals',
    method: 'POST',
    data: { from_tip_modal: true },
    success: ['offer_response.txn', trueLike],
  });
  if (!hired) return;
  toast.outcome(hired);
  // The new answer is laid over the loaded one, so fields it leaves out keep their values. The
  // merge is shallow: a new `stats` replaces the old one whole, and kinds without a count in it
  // disappear.
  if (hired.success) draw('generals_tip_contents', content({ ...card.answer, ...told(hired.answer) }));
}
