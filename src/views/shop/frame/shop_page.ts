import { openScreen } from '../../../app/open_screen';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView } from '../../../plugins/qor_view';
import { html, type Markup } from '../../../ui/markup';
import { showPage } from '../../../ui/page';
import { toggleSection } from '../../../ui/section';

/** The pages that stand side by side, by the class of their tab. */
const TABS = {
  offers: 'shop_view',
  crates: 'shop_crate_view',
  loyalty: 'shop_loyalty_view',
  loot: 'shop_loot_view',
} as const;
export type Tab = keyof typeof TABS;

const openTab = (_event: Event, { dataset }: HTMLElement): void => {
  openScreen(TABS[dataset.tab as Tab]);
};

export type ShopTaps = Record<string, (event: Event, control: HTMLElement) => unknown>;

/** What the pages of the shop share. A page adds its taps: `events = { ...shopTaps, 'click .buy': 'buy' }`. */
export const shopTaps = {
  'click .shop-tab': openTab,
  'click .shop-fold': (_event: Event, heading: HTMLElement) => toggleSection(heading),
};

/**
 * Gives a page the shop's frame and tabs: `this.showInShop(markup)`. It gets a name in `shop_view.ts`, the shop's table
 * of contents, by which others open it. For real money, `buy(control, offer, kind, granted)` tells everything that can happen to
 * a purchase, and leaves only a granted one to its caller.
 */
export abstract class ShopPage extends QorView {
  override events: QorView['events'] = shopTaps;

  /** Puts the page into the shop's frame. Those with a tab show its neighbours too. */
  protected showInShop(content: Markup, tab?: Tab, title = QorLanguage.fetch('header.shop')): void {
    const tabs = (Object.keys(TABS) as Tab[])
      .filter((name) => name !== 'loot' || framework.config('loot_enabled'))
      .map((name) => ({ name, label: QorLanguage.fetch(`shop.${name}`), selected: name === tab }));
    const frame = { content, tabs, has_tabs: tab && tabs.length > 1 };
    showPage(this, title, html('shop_template', frame));
  }
}
