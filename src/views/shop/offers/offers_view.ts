import { offerNow, sellFor } from '../../../app/controller/sale_faces';
import type { Item } from '../../../contract/items';
import type { DiscountRange, Offers, PromoSale, VitalOffer } from '../../../contract/shop';
import type { HiredOffer } from '../../../contract/squad';
import { listOf, some } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { act, QUIETLY } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { clocks } from '../../../ui/clocks';
import { countdown } from '../../../ui/countdown';
import { byId } from '../../../ui/dom';
import { draw, html, htmlWith, Markup } from '../../../ui/markup';
import { tellNews } from '../../../ui/news';
import { equalsOne } from '../../../ui/outcome';
import { scrollPageTo } from '../../../ui/page';
import { picture } from '../../../ui/picture';
import { findView } from '../../../ui/registered';
import { showPurchase } from '../../../ui/result_box';
import { drawEach } from '../../../ui/rows';
import { answerRefusal, takesPayments } from '../../../ui/shortage';
import { hire, offerRows } from '../../squad/hired/offers';
import type { ShopTaps } from '../frame/shop_page';
import { sortOffers } from '../items/item';
import { ItemPage } from '../items/item_page';
import { offerMarkup } from '../items/item_rows';
import { shopResult } from '../result';
import { vaultOffer } from '../store/savings';
import { blockOrder, type Target } from './offers';
import { salePacks } from './sale';

const part = htmlWith('shop');

const store = () => findView('shop_sub_view');

/** What stands for its kind where the server sends only a number. */
const ICONS: Record<string, string> = { 3: 'cash', 4: 'health', 5: 'energy', 6: 'stamina' };

/** One of the page's blocks. Its list folds away. */
function drawBlock(name: string, title: string, rows: Markup, note = '', timer = ''): void {
  const block = { id: `${name}_header`, list: `${name}_list`, title, note, timer, rows };
  draw(`${name}_offer_items`, html('shop_block_template', block));
}

const saleNote = (words: string, range?: DiscountRange): string =>
  range ? words.replace('%low', String(range.low)).replace('%high', String(range.high)) : '';

function drawSale(promo: PromoSale): void {
  const packs = salePacks(promo);
  if (!packs) return;
  const timer = 'shop_promo_sale_expire_timer';
  const seconds = Number(promo.e_ts) || 0;
  const note = seconds > 0 ? QorLanguage.fetch('promo.shop_sale_expires_in') : '';
  drawBlock('promo_sale', promo.title, packs, note, timer);
  sellFor(seconds, timer, byId('promo_sale_offer_items')!);
}

function vitalRows(offers: VitalOffer[]): Markup {
  const vitals = offers.map((offer) => ({ ...offer, free: Number(offer.cost) === 0 }));
  return part('vital_items_template', { vitals });
}

/** The shop's first page: credits, and what they buy at once. */
export class OffersView extends ItemPage {
  override events: ShopTaps = {
    ...this.itemTaps,
    'click .credit-action': () => store().loadCredits(),
    'click .show-piggybank': () => store().showPiggyBank(),
    'click .show-credit-vault': () => store().showCreditVault(),
    'click .credit-vault-select': (event, control) => store().buyCreditVault(event, control),
    'click .item-pack-select': (event, control) => store().buyItemPack(event, control),
    'click .vital-action': (_event, control) => this.acceptOffer(control),
    'click .hire-squad': (_event, control) => hire(control),
  };

  private vitals: VitalOffer[] = [];

  override render(answer: Offers, target?: Target): void {
    const { items, vitals, generals, discount_range } = some(answer.offers) ?? {};
    const promo = some(answer.promo);
    this.vitals = listOf(vitals);
    store().keep(answer);
    const seconds = Number(answer.discount_time_left) || 0;
    const page = {
      balance: store().balance(),
      has_payments: takesPayments(),
      piggy_bank: some(answer.piggy_bank),
      badge: answer.has_deal && picture(answer.has_deal === 'bonus' ? 'bonus_corner_50' : 'sale_corner_50'),
      ends: Boolean(answer.has_deal) && seconds > 0,
      blocks: blockOrder(target),
    };
    this.showInShop(part('shop_sub_view_template', page), 'offers');
    if (page.ends) countdown({ id: 'discount_points_timer', element: 'discount_points_timer', seconds });
    this.drawCreditVault();
    if (promo) drawSale(promo);
    this.drawItems(listOf(items), some(discount_range));
    this.drawVitals(listOf(generals));
    if (target) scrollPageTo(byId(`${target}_offer_items`));
    if (answer.scroll_flag !== 'singleton' || !promo) return;
    const since = Date.now();
    tellNews(() => {
      const sale = offerNow(promo, since);
      if (sale) openCard('promo_sale', sale);
    });
  }

  /** Asks again once something was bought, if the player still looks at the page. */
  async refresh(): Promise<void> {
    if (!this.isOpen()) return;
    const reply = await this.framework.ask('load_offers_new/1', {
      req_id: 'ShopSubView.closeCredits',
      ...QUIETLY,
    });
    if (reply.state === 'answered' && this.isOpen()) this.render(reply.answer);
  }

  drawCreditVault(): void {
    const vault = takesPayments() && store().credit_vault;
    if (!vault) {
      byId('credit_vault_offer_items')?.replaceChildren();
      return;
    }
    const rows = html('credit_vault_offers_template', QorLanguage.extend('credit_vault', vaultOffer(vault)));
    drawBlock('credit_vault', QorLanguage.fetch('credit_vault.title'), rows);
  }

  private isOpen(): boolean {
    return byId('shop_offers') !== null;
  }

  protected itemMarkup(item: Item): Markup {
    return offerMarkup(item);
  }

  /** Rare things: for a while, while there are some, or for less. */
  private drawItems(items: Item[], range?: DiscountRange): void {
    const sorted = sortOffers(items);
    const kinds = (Object.keys(sorted) as (keyof typeof sorted)[]).filter((kind) => sorted[kind].length > 0);
    this.items = kinds.flatMap((kind) => sorted[kind]);
    for (const kind of kinds) {
      const note = QorLanguage.fetch(`shop.${kind}_note`);
      const offered = new Markup(drawEach(sorted[kind], offerMarkup).join(''));
      const about = kind === 'remaining' ? saleNote(note, range) : note;
      drawBlock(kind, QorLanguage.fetch(`shop.${kind}`), offered, about);
    }
    clocks('shop_offers', { done: (clock) => this.endOffer(clock) });
  }

  /** Refills, and people for hire. */
  private drawVitals(people: HiredOffer[]): void {
    if (this.vitals.length + people.length === 0) return;
    const rows = new Markup(`${vitalRows(this.vitals)}${offerRows(people)}`);
    drawBlock('vitals', QorLanguage.fetch('shop.vitals'), rows, QorLanguage.fetch('shop.refills'));
  }

  private async acceptOffer(control: HTMLElement): Promise<void> {
    const offer = this.vitals.find(({ offer_id }) => String(offer_id) === control.dataset.id)!;
    const icon = ICONS[offer.offer_id];
    const taken = await act(control, offer.target, {
      success: ['offer_response.txn', equalsOne],
      req_id: 'VitalItemView.acceptOffer',
    });
    if (taken?.success) showPurchase({ ...shopResult(taken.record), ...(icon && { icon }) });
    else if (taken?.record)
      answerRefusal(taken, offer.cost, (msg) => showPurchase({ txn: false, msg, icon }));
  }
}
