import { commaSplitNumber } from '../../../app/controller/format';
import { isInTutorial } from '../../../app/loaded_player';
import { openScreen } from '../../../app/open_screen';
import { GLOW } from '../../../app/tutorial/highlight';
import type { Item, ItemInfo, ItemStats, ItemTrade, Obstacle, Traded } from '../../../contract/items';
import type { AskOptions } from '../../../framework/types';
import { findAll } from '../../../plugins/elements';
import { framework } from '../../../plugins/framework';
import { told } from '../../../plugins/given';
import { act, QUIETLY } from '../../../ui/action';
import type { Card, CardKind } from '../../../ui/card_kind';
import { clocks } from '../../../ui/clocks';
import { byId, setText } from '../../../ui/dom';
import { draw, html, htmlWith, type Markup, plainText } from '../../../ui/markup';
import { equalsOne, type Outcome, wordsFor } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { answerRefusal } from '../../../ui/shortage';
import { firstWord, hasEnded, isPremium, isSoldOut } from './item';
import { typeName } from './item_rows';

interface Data {
  id: number | string;
  /** How many are bought at once, as the item's row says. */
  amount: number;
  /** The list follows at once. */
  traded(answer: ItemTrade): void;
}

const NEEDS_INCOME = '2';

export type Offered = Pick<ItemStats, 'locked' | 'level' | 'tier' | 'rem' | 'e_ts' | 'can_buy'>;

/** What stands in the way of buying an item: the first that applies. Some of it can change while the card is open. */
export function obstacleTo(item: Offered) {
  const { locked, level, tier, can_buy } = item;
  if (locked) return { closed: true, locked: { level, tier } };
  if (isSoldOut(item)) return { closed: true, sold_out: true };
  if (hasEnded(item)) return { closed: true, expired: true };
  if (!can_buy || equalsOne(can_buy.txn_result)) return {};
  if (can_buy.diff !== undefined) return { missing: can_buy.diff };
  return { needs_income: String(can_buy.error_code) === NEEDS_INCOME };
}

const part = htmlWith('inventory_item_info');

function buyArea(item: ItemStats, amount: number, why?: string): Markup {
  // In the tutorial, one is enough to go on with.
  const enough = isInTutorial() && Number(item.own) > 0;
  const obstacle = obstacleTo(enough ? { ...item, rem: 0 } : item);
  return part('item_info_buy_template', {
    ...obstacle,
    why,
    buys: item.cost && !obstacle.closed,
    amount: amount > 1 && amount,
    price: commaSplitNumber(priceOf(item, amount)),
    premium: isPremium(item),
    loyalty: item.cost?.icon === 'loyalty',
    in_ftue: isInTutorial(),
  });
}

const priceOf = ({ cost }: Item, amount: number): number => amount * (cost?.price_num ?? 0);

const load = (id: number | string, options?: AskOptions) =>
  framework.ask(path('get_inventory_item_info', id), {
    req_id: 'InventoryItemInfoModalView.render',
    ...options,
  });

const strengthTable = ({ player_stats }: ItemInfo, { type }: ItemStats): Markup | undefined =>
  player_stats && part('item_info_strength_template', { ...player_stats, type_name: typeName(type) });

/** What an item is worth to the player, with the ways to buy it and to arm it. */
export const inventory_item_info: CardKind<Data, ItemInfo> = {
  load: ({ id }) => load(id),
  draw({ answer, data }) {
    const { item_stats } = answer;
    const own = Number(item_stats.own) || 0;
    const card = {
      ...item_stats,
      own,
      att_val: firstWord(item_stats.att),
      def_val: firstWord(item_stats.def),
      strength: strengthTable(answer, item_stats),
      armable: item_stats.type !== 'consumable',
      should_arm: own > 0,
      arm_glows: own > 0 && isInTutorial(),
      buy_area: buyArea(item_stats, data.amount),
    };
    return part('item_info_template', card);
  },
  drawn({ answer: { item_stats: item }, data }) {
    const done = () => {
      item.e_ts = 0;
      draw('inventory_item_buy_button_content', buyArea(item, data.amount));
    };
    clocks('item_info', { done });
  },
  taps: {
    'click #inventory_item_info_buy_item': buy,
    'click #inventory_item_info_go_to_arming'(card) {
      card.close();
      openScreen('arming_view');
    },
  },
};

async function buy(card: Card<Data, ItemInfo>, button: HTMLElement): Promise<void> {
  const { id, amount, traded } = card.data;
  const { item_stats: item } = card.answer;
  const bought = await act(button, path('do_item_buy_new', id, amount), {
    success: ['response.txn', equalsOne],
    req_id: 'InventoryItemView.buyItem',
  });
  if (!bought) return;
  traded(bought.answer);
  if (!card.open || !bought.record) return;
  if (!bought.success) {
    refuse(bought, item, amount);
    return;
  }
  showBought(bought.record, item, amount);
  const now = await load(id, QUIETLY);
  const strength = now.state === 'answered' && strengthTable(now.answer, item);
  if (strength && card.open) draw('item_info_strength', strength);
}

function showBought({ own, rem }: Partial<Traded>, item: ItemStats, amount: number): void {
  if (own !== undefined) setText('item_info_own', own);
  if (Number(rem) > 0) setText('item_info_rem', Number(rem));
  else if (rem !== undefined) for (const part of findAll('.item-info-stock')) part.remove();
  draw('inv_item_purchased_response', html('item_info_bought_template', { amount }));
  const next = { ...item, ...told({ own, rem }), can_buy: { txn_result: 1 as const } };
  draw('inventory_item_buy_button_content', buyArea(next, amount));
  const arming = byId('inventory_item_info_go_to_arming');
  arming?.classList.remove('disabled');
  arming?.classList.toggle(GLOW, isInTutorial());
}

/** The button stays: what is missing may come. */
function refuse(refused: Outcome & { record?: Obstacle }, item: ItemStats, amount: number): void {
  const { diff, error_code } = refused.record ?? {};
  const can_buy = { txn_result: 0 as const, diff, error_code };
  const known = diff !== undefined || String(error_code) === NEEDS_INCOME;
  const say = (text: string) =>
    draw(
      'inventory_item_buy_button_content',
      buyArea({ ...item, can_buy }, amount, known ? undefined : text),
    );
  if (isPremium(item)) answerRefusal(refused, priceOf(item, amount), say);
  else say(plainText(refused.message) || wordsFor(false));
}
