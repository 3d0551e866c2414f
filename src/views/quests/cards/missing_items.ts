import { commaSplitNumber } from '../../../app/controller/format';
import { playSoundEffect } from '../../../app/controller/sounds';
import { openScreen } from '../../../app/open_screen';
import type { QuestItem } from '../../../contract/quests';
import type { Count } from '../../../contract/values';
import { act } from '../../../ui/action';
import type { Card, CardKind } from '../../../ui/card_kind';
import { openCard } from '../../../ui/cards';
import { htmlWith, plainText } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';
import { trueLike, wordsFor } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { waysToJobs } from './ways';

const part = htmlWith('inline_card');

interface MissingItems {
  q_id: Count;
  /** All that the job takes. */
  items?: QuestItem[];
  /** What the player was about to do. */
  bought?: () => void;
}

/** What a player still has to get for a job. Some of it can't be bought, only found: then that comes first. */
export function shoppingList(items: QuestItem[] = []) {
  const missing = items.flatMap((item) => {
    const count = integer(item.need) ?? 0;
    return count > 0 ? [{ ...item, count, drop: Boolean(item.link?.startsWith('quests')) }] : [];
  });
  const drops = missing.filter(({ drop }) => drop);
  return {
    missing,
    can_buy: drops.length === 0,
    first_quest: drops.at(-1)?.link,
    sum: missing.reduce((total, { count, cost }) => total + count * (integer(cost) ?? 0), 0),
  };
}

/** A job takes things that the player doesn't have. */
export const missing_quest_items: CardKind<MissingItems> = {
  draw({ data }) {
    const { missing, sum, ...list } = shoppingList(data.items);
    const card = {
      ...list,
      missing: missing.map((item) => ({ ...item, cost: item.cost && commaSplitNumber(item.cost) })),
      sum: commaSplitNumber(sum),
    };
    return part('missing_quest_items_template', card);
  },
  taps: { ...waysToJobs, 'click .bb_buy_quest_items_card': buy },
};

async function buy(card: Card<MissingItems>, button: HTMLElement): Promise<void> {
  const { q_id, items, bought } = card.data;
  const done = await act(button, path('do_quest_buy', q_id), {
    success: ['quest_response.txn', trueLike],
    req_id: 'InlineCardView.buyQuestItems',
  });
  if (!done) return;
  card.close();
  if (done.success) {
    playSoundEffect('general_success');
    bought?.();
    return;
  }
  playSoundEffect('general_failure');
  if (done.record?.act?.class === 'land-buy')
    openCard('low_income', { item: shoppingList(items).missing[0] });
  else openCard('modal', plainText(done.message) || wordsFor(false));
}

/** The player's properties earn too little for what the item takes by the hour. */
export const low_income: CardKind<{ item?: QuestItem }> = {
  draw: ({ data }) => part('low_income_template', data),
  taps: {
    'click .bb_buy_rule_button'(card) {
      card.close();
      openScreen('land_view');
    },
  },
};
