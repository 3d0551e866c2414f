import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { picture } from '../../../ui/picture';
import type { BaseWars } from './base_wars';
import { warDate } from './lobby_page';
import { withTexts } from './region';

/** For who doesn't fight: what that closes, and what there is to see all the same. */
export const war_lock: CardKind<BaseWars> = {
  draw({ data: war }) {
    const page = {
      lock: picture('lock'),
      title: war.text('title'),
      date: warDate(war.header.current_ts),
      results: war.mode.hasResults(war.standing),
    };
    return html('wars_lock_template', withTexts(war.mode.key, page));
  },
  drawn(card) {
    card.data.passing = card;
  },
  taps: {
    'click .war-results': (card) => {
      card.close();
      card.data.openResults();
    },
    'click .war-last-board': (card) => {
      card.close();
      card.data.openBoard('last_leaderboard');
    },
  },
};
