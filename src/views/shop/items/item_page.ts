import { playerField } from '../../../app/loaded_player';
import { logFunnelStage } from '../../../app/tutorial/funnel';
import type { Item, ItemTrade } from '../../../contract/items';
import type { Count } from '../../../contract/values';
import { some } from '../../../plugins/given';
import { act } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { byId } from '../../../ui/dom';
import type { Markup } from '../../../ui/markup';
import { equalsOne } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { redrawRow } from '../../../ui/rows';
import { answerRefusal } from '../../../ui/shortage';
import { ShopPage, type ShopTaps, shopTaps } from '../frame/shop_page';
import { afterTrade, comesInAmounts, isPremium, later } from './item';

/**
 * A page of the shop with items in it. It says how a row looks (`itemMarkup`); here they are bought, sold and explained,
 * and their records kept as they are after each purchase.
 */
export abstract class ItemPage extends ShopPage {
  protected readonly itemTaps: ShopTaps = {
    ...shopTaps,
    'click .item-action': (_event, button) => this.trade(button, 'buy_new'),
    'click .item-remove': (_event, button) => this.trade(button, 'remove'),
    'click .item-info': (_event, { dataset }) => this.showInfo(this.findItem(dataset.id)!),
    'change .item-amount': (_event, list) => this.choose(list as HTMLSelectElement),
  };

  private kept: Item[] = [];
  private keptAt = 0;
  /** How many of each the player deals in at once. */
  protected readonly amounts = new Map<string, number>();

  protected abstract itemMarkup(item: Item): Markup;

  /** As they are by now: rows are drawn again long after their answer came, and their clocks have gone on. */
  protected get items(): Item[] {
    const seconds = (Date.now() - this.keptAt) / 1000;
    return this.kept.map((item) => later(item, seconds));
  }

  protected set items(items: Item[]) {
    this.kept = items;
    this.keptAt = Date.now();
  }

  protected amountOf(item: Item): number {
    return comesInAmounts(item) ? (this.amounts.get(String(item.id)) ?? 1) : 1;
  }

  /** Undefined for what an earlier list had. */
  protected findItem(id: unknown): Item | undefined {
    return this.items.find((item) => String(item.id) === String(id));
  }

  /** Keeps an item as it is now, and redraws its row. */
  protected keep(next: Item): void {
    this.items = this.items.map((item) => (String(item.id) === String(next.id) ? next : item));
    redrawRow(byId(`inventory_list_entry_${next.id}`), this.itemMarkup(next));
  }

  /** The clock in its row has run out: it names no price any more. */
  protected endOffer(clock: HTMLElement): void {
    const item = this.findItem(clock.closest<HTMLElement>('.item-info')?.dataset.id);
    if (item) this.keep(item);
  }

  /** What a purchase or a sale of an item has changed. */
  protected traded(id: Count, { response }: ItemTrade): void {
    const item = this.findItem(id);
    const trade = some(response);
    if (item && trade && equalsOne(trade.txn)) this.keep(afterTrade(item, trade));
  }

  private choose(list: HTMLSelectElement): void {
    this.amounts.set(list.dataset.id!, Number(list.value));
  }

  private async trade(button: HTMLElement, deed: 'buy_new' | 'remove'): Promise<void> {
    const item = this.findItem(button.dataset.id)!;
    const traded = await act(button, path(`do_item_${deed}`, item.id, this.amountOf(item)), {
      success: ['response.txn', equalsOne],
      req_id: deed === 'remove' ? 'InventoryItemView.removeItem' : 'InventoryItemView.buyItem',
    });
    if (!traded) return;
    this.traded(item.id, traded.answer);
    const { record } = traded;
    if (!record) return;
    const show = () => findView('shop_view').renderResponse(record);
    if (traded.success || !isPremium(item)) show();
    else answerRefusal(traded, item.cost?.price_num, show);
  }

  private showInfo(item: Item): void {
    if (playerField('ftue_key') === 'inventory_gift') logFunnelStage('inventory_list');
    openCard('inventory_item_info', {
      id: item.id,
      amount: this.amountOf(item),
      traded: (answer: ItemTrade) => this.traded(item.id, answer),
    });
  }
}
