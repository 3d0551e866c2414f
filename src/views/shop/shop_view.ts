import { checkPendingPurchases } from '../../app/controller/purchases';
import type { Inventory } from '../../contract/items';
import type { CaseList, CrateList, Loyalty, MissionList } from '../../contract/loot';
import type { LandList, Offers } from '../../contract/shop';
import { some } from '../../plugins/given';
import { QorView } from '../../plugins/qor_view';
import { byId } from '../../ui/dom';
import { findView } from '../../ui/registered';
import { showPurchase } from '../../ui/result_box';
import type { Target } from './offers/offers';
import { type ShopResult, shopResult, stockLeft } from './result';

/**
 * The shop's table of contents: the names that others open its pages by. Each page is a view with a folder of its own.
 */
export class ShopView extends QorView {
  // Offers
  showOffers(answer: Offers): void {
    checkPendingPurchases();
    this.loadOffers(undefined, answer);
  }

  showLimitedTimeOffers(answer: Offers): void {
    this.loadOffers('limited_time', answer);
  }

  showLimitedQtyOffers(answer: Offers): void {
    this.loadOffers('limited_qty', answer);
  }

  showPiggyBank(answer: Offers): void {
    this.loadOffers(undefined, answer);
    this.store.showPiggyBank();
  }

  loadOffers(target: Target | undefined, answer: Offers): void {
    findView('offers_view').render(answer, target);
  }

  // Properties and inventory
  loadLand(answer: LandList): void {
    findView('land_page').render(answer);
  }

  loadInventory(answer: Inventory): void {
    findView('inventory_page').render(answer);
  }

  loadCrates(answer: CrateList): void {
    findView('crate_view').render(answer);
  }

  loadLoyalty(answer: Loyalty): void {
    findView('loyalty_view').render(answer);
  }

  /** Loot cases, or the missions that bring them. */
  loadLoot(answer: CaseList | MissionList): void {
    if ('quest_maximum' in answer) findView('daily_quest_view').render(answer);
    else findView('loot_chest_view').render(answer);
  }

  /** The packs of credits, for somebody who lacks them. Phones without a store sell none. */
  async showFPOffersOnly(prompted?: unknown): Promise<void> {
    if (this.framework.currentTarget() !== 'web') await this.store.loadCredits(true, prompted === true);
  }

  /** Shows what came of a purchase anywhere in the shop. */
  renderResponse(result: ShopResult): void {
    const stock = stockLeft(result);
    if (stock) for (const row of document.getElementsByClassName(stock.rows)) row.textContent = stock.left;
    // The tutorial's first property is bought.
    byId(`land_list_entry_${some(result.unit)?.id}`)?.classList.remove('ftue-yellow-glow-highlight');
    showPurchase(shopResult(result));
  }

  private get store() {
    return findView('shop_sub_view');
  }
}
