import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { playSoundEffect } from '../../../app/controller/sounds';
import type { User } from '../../../app/models/user';
import { openScreen } from '../../../app/open_screen';
import type { ScreenName } from '../../../app/screens';
import type { EventName } from '../../../events';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { byId, show, toggle } from '../../../ui/dom';
import { draw, html } from '../../../ui/markup';
import { scrollPageUp } from '../../../ui/page';
import { ChatStrip } from './chat_strip';

const KEYS = ['nav_home', 'nav_news', 'nav_shop', 'nav_clan', 'nav_more'] as const;
type Key = (typeof KEYS)[number];

/** The five ways that are always at hand. Other screens go these ways too, as if the player had tapped here. */
export class FooterView extends QorView {
  override selector = '#game_footer';
  override events: Taps<FooterView> = {
    [`click ${KEYS.map((key) => `#${key}`).join(', ')}`]: 'cleanUp',
    'click #nav_home': 'navHome',
    'click #nav_news': 'navNews',
    'click #nav_shop': 'navShop',
    'click #nav_clan': 'navClan',
    'click #nav_more': 'navMenu',
    'click #chat_footer_toggle': 'toggleChat',
    'click #chat_footer_contents': 'launchChat',
  };
  declare model: User;

  hidden = false;
  private readonly chat = new ChatStrip();

  override postInit({ user }: { user: User }): void {
    this.model = user;
    this.framework.subscribe(this, 'app');
  }

  override handleEvent(event: EventName): void {
    if (event === 'user_authenticated') {
      this.hidden = false;
      this.chat.forget();
    }
    if (['ftue_completed', 'ftue_character_selected', 'ftue_disable_header_footer'].includes(event)) {
      this.render();
    }
  }

  override render(): this {
    // Without a character there is nowhere to go.
    if (this.model.get('char_sel') !== false || this.hidden) return this;
    draw(this.el, html('game_footer_template', QorLanguage.extend('footer')));
    this.setVisible();
    this.updateHighlight();
    this.chat.draw();
    const badges = this.framework.fetchObject('badges');
    if (badges) badges.updateBadges();
    return this;
  }

  setVisible(): void {
    this.hidden = false;
    this.chat.place();
    this.leaveRoom();
  }

  setHidden(): void {
    this.hidden = true;
    this.leaveRoom();
  }

  /** Brings back what a screen may have hidden. */
  cleanUp(sound?: unknown): void {
    this.setVisible();
    show('game_content');
    if (sound !== false) playSoundEffect('button_main_menu');
  }

  /** Lights the key of the screen that the player is on. */
  updateHighlight(): void {
    const contexts = this.framework.fetchObject('context');
    const keys = this.framework.config<Record<string, Key>>('context.footer_icon_contexts') || {};
    this.light(
      contexts && contexts.footer_highlight_context ? keys[contexts.footer_highlight_context] : undefined,
    );
  }

  navHome(): void {
    this.go('home_view', 'nav_home', 'home');
  }

  navNews(): void {
    this.go('news_view', 'nav_news', 'news');
  }

  navShop(): void {
    this.go('shop_view', 'nav_shop', 'shop');
  }

  navClan(): void {
    this.go('squad_view', 'nav_clan', 'clan');
  }

  navMenu(): void {
    this.go('menu_view', 'nav_more', 'more');
  }

  navProfile(): void {
    this.go('profile_view');
  }

  chatEvent(type: string, args: unknown[]): void {
    this.chat.hear(type, args);
  }

  toggleChat(): void {
    this.chat.slide();
  }

  launchChat(): void {
    openScreen('chat_view');
  }

  /** The key lights up before its screen is there. A tap while another request is under way does nothing. */
  private async go(screen: ScreenName, key?: Key, target?: string): Promise<void> {
    if (target) logAnalyticsEvent('footer', { target });
    scrollPageUp();
    if (!this.framework.isNetworkUnlocked()) return;
    this.light(key);
    const came = await openScreen(screen, { req_id: 'FooterView.menuSelect' });
    if (!came) this.updateHighlight();
  }

  private light(chosen?: Key): void {
    const guided = this.model.isInFtue();
    for (const key of KEYS) {
      const frame = byId(`${key}_wrap`);
      frame?.classList.toggle('pressed', key === chosen);
      frame?.classList.toggle('locked', guided);
      frame?.querySelector('.button')?.setAttribute('aria-current', key === chosen ? 'page' : 'false');
    }
  }

  private leaveRoom(): void {
    toggle('game_footer', !this.hidden);
    byId('game_container')?.classList.toggle('without-footer', this.hidden);
  }
}
