import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { loadedPlayer } from '../../../app/loaded_player';
import { openScreen } from '../../../app/open_screen';
import type { ScreenName } from '../../../app/screens';
import type { EventName } from '../../../events';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { byId } from '../../../ui/dom';
import { fadeLayer, openLayer } from '../../../ui/layers';
import { html } from '../../../ui/markup';
import { placeRows, places } from './places';

const SLIDES_OUT_IN = 400;

/** The short menu under the header: the four places that players go between. */
export class QuickMenuView extends QorView {
  override events: Taps<QuickMenuView> = {
    ...Object.fromEntries(places.map(({ id, open }) => [`click #${id}`, open])),
    click: 'tearDown',
    keydown: 'closeByKey',
  };

  override postInit(): void {
    this.framework.subscribe(this, 'app');
  }

  /** Another screen may have taken the menu away. */
  override handleEvent(event: EventName): void {
    if (event === 'context_changed') this.tearDown();
  }

  /** A second tap closes the menu. */
  toggle(): void {
    if (document.querySelector('#quick_view_menu_wrapper:not(.closing)')) {
      this.tearDown();
      return;
    }
    this.framework.notify('launching_quick_view_menu_panel', 'panel');
    this.render();
    this.framework.notify('quick_view_menu_panel_launched', 'panel', { context: 'quick_view_menu_panel' });
  }

  override render(): void {
    const title = byId('app_title')?.textContent ?? '';
    const here = places.find(({ header }) => title === QorLanguage.fetch(`header.${header}`));
    const player = loadedPlayer();
    const rows = placeRows(
      QorLanguage.getDictionary('home'),
      here?.header,
      player ? player.get('loc_name') : undefined,
    );
    const menu = html('quick_view_menu_template', { places: rows });
    this.setElement(openLayer(menu, { leaves: 'header', close: () => this.tearDown() }));
    logAnalyticsEvent('quick_menu', { target: title.toLowerCase() });
    byId('quick_menu_arrow')?.classList.add('open');
    this.el.querySelector('button')?.focus();
  }

  tearDown(): void {
    byId('quick_menu_arrow')?.classList.remove('open');
    this.el.classList.add('closing');
    fadeLayer(this.el, SLIDES_OUT_IN);
  }

  openQuests(): void {
    this.navTo('quest_list_view');
  }

  openBattles(): void {
    this.navTo('fight_list_view');
  }

  openBosses(): void {
    this.navTo('boss_list_view');
  }

  openHome(): void {
    this.navTo('home_view');
  }

  closeByKey({ key }: KeyboardEvent): false | undefined {
    if (key !== 'Escape') return undefined;
    this.tearDown();
    byId('app_title')?.focus();
    return false;
  }

  private navTo(screen: ScreenName): void {
    openScreen(screen, { req_id: 'QuickMenuView.navTo' });
  }
}
