import type { Maybe } from '../../../contract/values';
import type { RankReward } from '../../../contract/wars';
import { framework } from '../../../plugins/framework';
import { listOf } from '../../../plugins/given';
import type { Card, CardKind } from '../../../ui/card_kind';
import { draw, html, type Markup } from '../../../ui/markup';
import { picture } from '../../../ui/picture';
import { markTab } from '../../../ui/tabs';
import type { BaseWars } from './base_wars';
import { rewardPlaces } from './ranks';
import { withTexts } from './region';
import { request } from './request';

type GuideTab = 'help' | 'info' | 'rewards';

const TABS: GuideTab[] = ['help', 'info', 'rewards'];

interface Guide {
  war: BaseWars;
  tab: GuideTab;
}

/** What a mode tells of itself: how it goes, what it is, and what there is to win. */
export const war_guide: CardKind<Guide> = {
  draw({ data: { war, tab } }) {
    const tabs = TABS.map((name) => ({ name, label: war.text(name), selected: name === tab }));
    return html(
      'wars_guide_template',
      withTexts(war.mode.key, { tabs, title: war.text('title'), logo: picture(war.mode.pictures.logo) }),
    );
  },
  drawn: (card) => showTab(card, card.data.tab),
  taps: {
    'click .fw_modal_tab': (card, tab) => {
      markTab(tab);
      showTab(card, tab.dataset.section as GuideTab);
    },
  },
};

function showTab(card: Card<Guide>, tab: GuideTab): void {
  const { war } = card.data;
  const place = card.element.querySelector('.paper');
  if (tab !== 'rewards') {
    draw(place, topics(war, tab));
    return;
  }
  draw(place, html('wars_guide_rewards_template', { key: war.mode.key }));
  war.chooseRewards((...part) => showRewards(card, part));
}

/** The newest choice is the one that is shown. */
let asked = 0;

async function showRewards(card: Card<Guide>, part: string[]): Promise<void> {
  const { war } = card.data;
  const turn = ++asked;
  const reply = await framework.ask(request(war.mode.paths.rewards, ...part), {
    req_id: part.length > 0 ? 'BaseWarsModalView.renderFilter' : 'BaseWarsModal.renderRewards',
    waits: true,
  });
  // Like any card whose answer doesn't come, it closes.
  if (reply.state !== 'answered') card.close();
  else if (turn === asked) {
    draw(`${war.mode.key}_rewards_content`, rewards(war, reply.answer.rewards, part));
  }
}

function topics(war: BaseWars, tab: 'help' | 'info'): Markup {
  const found = war.mode.guide[tab];
  const told = found.map(({ name, parts }) => ({
    name: `${tab}_${name}`,
    title: war.named(name),
    open: found.length === 1,
    parts: parts.map((part) =>
      typeof part === 'string' ? { text: war.named(part) } : { heading: war.named(part.heading) },
    ),
  }));
  return html('wars_guide_topics_template', { topics: told });
}

/** The table of rewards, whichever part of it was asked for. */
function rewards(war: BaseWars, found: Maybe<RankReward[]> | undefined, [kind = '']: string[]): Markup {
  const rows = rewardPlaces(listOf(found)).map(({ ribbon, ...row }) => ({
    ...row,
    ribbon: ribbon && picture(`rank_ribbon_${ribbon}`),
  }));
  return html('wars_rewards_template', withTexts(war.mode.key, { rows, kind }));
}
