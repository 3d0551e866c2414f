import { setAnalyticsScreen } from '../../../app/controller/analytics';
import type { Hitlist } from '../../../contract/fights';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { askOnce, QUIETLY } from '../../../ui/action';
import { draw, html } from '../../../ui/markup';
import { BattleListItemView } from '../list/battle_list_item_view';

const PLATFORMS = { facebook: 'Facebook', tessaroplay: 'Tessaro Play', ios: 'iOS', android: 'Android' };

/** Everybody on whose head somebody has put a price. */
export class HitlistView extends BattleListItemView {
  override events: Taps<HitlistView> = {
    ...BattleListItemView.taps,
    'click .bb_hitlist_refresh': 'refresh',
    'click .bb_hitlist_disabled': 'disabled',
    'click .blk_hl': 'blank_hitlist_click',
  };

  protected readonly list_name = 'HitlistView';

  override render({ battle, disabled, locked }: Hitlist): void {
    const fighters = listOf(battle);
    setAnalyticsScreen('hitlist');
    const listed = fighters.length > 0;
    const platforms = Object.entries(PLATFORMS).map(([type, name]) => ({ type, name }));
    // One reason why nobody is listed, the first that holds.
    const page = listed
      ? { listed }
      : disabled
        ? { disabled: { platforms } }
        : locked
          ? { locked }
          : { empty: true };
    draw('boss_collection', html('hit_list_template', QorLanguage.extend('fight', page)));
    this.setElement('#hit_list_content');
    if (listed) this.drawFighters('hitlist', fighters);
  }

  async refresh(_event: Event, button: HTMLElement): Promise<void> {
    const reply = await askOnce(button, 'load_hitlist/', { req_id: 'HitlistView.refresh' });
    if (reply.state === 'answered') this.render(reply.answer);
  }

  disabled(_event: Event, button: HTMLElement): void {
    const pages = this.framework.config<Record<string, string>>('appstore_url') || {};
    const { applink = '' } = pages;
    const page = { ...pages, facebook: `${applink}?d=facebook`, tessaroplay: applink }[button.dataset.type!];
    if (page) this.framework.openWebPage(page);
  }

  blank_hitlist_click(): void {
    this.framework.ask('log_hl_click', {
      req_id: 'HitlistView.blank_hitlist_click',
      ...QUIETLY,
    });
  }
}
