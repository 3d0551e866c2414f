import { currentSubject, setInlineContext } from '../../../app/controller/contexts';
import { isInTutorial } from '../../../app/loaded_player';
import type { Subject } from '../../../app/models/navigation';
import { pointOut } from '../../../app/tutorial/point_out';
import type {
  Inventory,
  InventoryStats,
  Item,
  ItemTrade,
  ItemUpgradeDone,
  UpgradedItem,
} from '../../../contract/items';
import type { Count, Maybe } from '../../../contract/values';
import type { AskOptions } from '../../../framework/types';
import { listOf, some } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { askOnce, QUIETLY } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { byId, show } from '../../../ui/dom';
import { draw, htmlWith, type Markup } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';
import { scrollPageUp } from '../../../ui/page';
import { rows } from '../../../ui/rows';
import type { ShopTaps } from '../frame/shop_page';
import { itemsOf } from '../items/item';
import { ItemPage } from '../items/item_page';
import { listMarkup } from '../items/item_rows';
import { upgradeClocks } from '../upgrades/clocks';
import { itemUpgradeRows, type RunningItems, withoutItem } from '../upgrades/running';
import { withUpgrade } from '../upgrades/upgrade';

const part = htmlWith('inventory_page');

const UPGRADES = 'upgrade';
const TYPES = ['weapon', 'armor', 'vehicle', 'consumable', UPGRADES] as const;

/** A back step finds the type that was left. Whoever comes anew begins with weapons. */
interface Choice extends Subject {
  type: string;
}

/** All that the player fights with, and what they can buy: one type at a time. */
export class InventoryView extends ItemPage {
  override events: ShopTaps = {
    ...this.itemTaps,
    'change #upgrade_equipment_dropdown_select': (_event, list) => this.changeType(list as HTMLSelectElement),
    'click #bb_inventory_callout': () => openCard('armed_squad', this.stats),
    'click .inventory-upgrade-cost': (_event, button) => this.openUpgrade(button),
    'click .inventory-upgrade-time': (_event, button) => this.openUpgrade(button),
    'click .inventory_view_upgrade_progress': (_event, button) => this.openUpgrade(button),
    'click .bb_view_all_type': (_event, { dataset }) => this.showType(dataset.id!),
  };

  private stats?: InventoryStats;
  private type = '';
  /** While the list of upgrades is on the page. */
  private running?: RunningItems;

  override render(answer: Inventory): void {
    this.amounts.clear();
    const types = TYPES.map((value) => ({ value, label: QorLanguage.fetch(`inventory_page.${value}`) }));
    const page = part('inventory_template', { types });
    this.showInShop(page, undefined, QorLanguage.fetch('header.inventory'));
    this.take(answer);
    const taught = isInTutorial() && this.framework.config<string>('ftue_purchase_type');
    this.showType(taught || currentSubject<Choice>()?.type || TYPES[0]);
    upgradeClocks('offer_items', {
      done: (clock) => {
        this.endOffer(clock);
        this.refresh();
      },
    });
  }

  protected itemMarkup(item: Item): Markup {
    return listMarkup(item, this.amountOf(item));
  }

  protected override traded(id: Count, answer: ItemTrade): void {
    super.traded(id, answer);
    this.updateStats(answer.stats);
    this.pointOutPurchase();
  }

  private take({ inventory, stats }: Inventory): void {
    this.items = listOf(some(inventory)?.items);
    this.updateStats(stats);
  }

  /** Above the items, once the server has told them. */
  private updateStats(answer?: Maybe<InventoryStats>): void {
    const stats = some(answer);
    if (!stats) return;
    this.stats = stats;
    show('bb_inventory_callout');
    const full = integer(stats.user_item_count) === integer(stats.max_items);
    draw('bb_inventory_callout', part('inventory_callout_template', { ...stats, full }));
  }

  private showType(type: string): void {
    this.type = type;
    const about: Choice = { id: 'inventory', type };
    setInlineContext('inventory_view', { about });
    this.running = undefined;
    this.showChoice();
    this.drawItems();
    scrollPageUp();
    this.pointOutPurchase();
  }

  private drawItems(): void {
    rows('offer_items', itemsOf(this.items, this.type), (item) => this.itemMarkup(item), {
      empty: part('no_items_template'),
    });
  }

  /** The tutorial's first purchase. */
  private pointOutPurchase(): void {
    pointOut(this.el.querySelector('.goods:not(.locked) .item-info'));
  }

  private showChoice(): void {
    const list = byId('upgrade_equipment_dropdown_select') as HTMLSelectElement | null;
    if (list) list.value = this.running ? UPGRADES : this.type;
  }

  private changeType(list: HTMLSelectElement): void {
    if (list.value === UPGRADES) this.showUpgrades(list).then(scrollPageUp);
    else this.showType(list.value);
  }

  private async showUpgrades(list: HTMLElement | null, options?: AskOptions): Promise<void> {
    const { type, running } = this;
    const reply = await askOnce(list, 'inventory_upgrades/', options);
    if (this.type !== type || this.running !== running || !this.el.isConnected) return;
    if (reply.state === 'answered' && trueLike(reply.answer.txn) && Array.isArray(reply.answer.types)) {
      this.drawUpgrades(reply.answer);
    }
    this.showChoice();
  }

  private drawUpgrades(running: RunningItems): void {
    this.running = running;
    rows('offer_items', itemUpgradeRows(running), (row) => row);
  }

  private openUpgrade({ dataset }: HTMLElement): void {
    openCard('inventory_upgrade', {
      id: dataset.id!,
      upgraded: ({ item }: Partial<ItemUpgradeDone>) => this.upgraded(some(item)),
    });
  }

  private upgraded(item?: UpgradedItem): void {
    const kept = item && this.findItem(item.id);
    if (!kept) return;
    this.keep(withUpgrade(kept, item));
    if (this.running) this.drawUpgrades(withoutItem(this.running, kept.type, item.id));
  }

  /** An upgrade or an offer has ended: the server knows what came of it. */
  private async refresh(): Promise<void> {
    if (this.running) await this.showUpgrades(null, QUIETLY);
    const reply = await this.framework.ask('load_inventory_new/1', QUIETLY);
    if (reply.state !== 'answered' || !this.el.isConnected) return;
    this.take(reply.answer);
    if (!this.running) this.drawItems();
  }
}
