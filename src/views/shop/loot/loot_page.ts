import { openScreen } from '../../../app/open_screen';
import { QorLanguage } from '../../../plugins/qor_language';
import { QUIETLY } from '../../../ui/action';
import { clocks } from '../../../ui/clocks';
import { html, type Markup } from '../../../ui/markup';
import { badgeText } from '../../../ui/numbers';
import { ShopPage, type ShopTaps, shopTaps } from '../frame/shop_page';

/** The two halves of the loot page: what missions bring, and the missions. */
type Half = 'loot_chest' | 'daily_quest';

export const lootTaps: ShopTaps = {
  ...shopTaps,
  'click .show-loot-chests': () => openScreen('shop_loot_chest_view'),
  'click .show-daily-goals': () => openScreen('shop_daily_quests_view'),
};

export abstract class LootPage extends ShopPage {
  /** `cases`: how many wait. `seconds`: until the next day brings a mission. */
  protected showHalf(half: Half, content: Markup, cases: unknown, seconds: unknown): void {
    this.framework.writeString('last_loot_type', half);
    const page = {
      content,
      seconds,
      cases: Number(cases) > 0 && badgeText(Number(cases)),
      shows_cases: half === 'loot_chest',
      shows_missions: half === 'daily_quest',
    };
    this.showInShop(html('loot_template', QorLanguage.extend('loot_chest', page)), 'loot');
    clocks('loot_container', {
      // The new day brings a mission.
      done: ({ id }) => id === 'loot_header_daily_timer' && openScreen('shop_loot_view', QUIETLY),
    });
  }
}
