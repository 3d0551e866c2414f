import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { playerField } from '../../../app/loaded_player';
import { openScreen } from '../../../app/open_screen';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { openCard } from '../../../ui/cards';
import { html } from '../../../ui/markup';
import { showPage, showTitle } from '../../../ui/page';
import { findView, standingView } from '../../../ui/registered';
import { entries, menuRows } from './entries';

const log = (target: string): void => logAnalyticsEvent('menu', { target });

/**
 * The page behind the footer's "More". Other screens call its entries too, and a back step opens
 * those again that have no request of their own.
 */
export class MenuView extends QorView {
  override events: Taps<MenuView> = Object.fromEntries(entries.map(({ id, open }) => [`click #${id}`, open]));

  loadMenu(): void {
    const member = Boolean(playerField('faction_id'));
    const rows = menuRows(QorLanguage.getDictionary('menu'), member, (flag) => this.framework.config(flag));
    showPage(this, QorLanguage.fetch('menu.title'), html('menu_panel_template', { entries: rows }));
    const badges = this.framework.fetchObject('badges');
    if (badges) badges.loadData();
  }

  menuProfile(): void {
    const footer = standingView('footer');
    if (footer) footer.navProfile();
  }

  menuFaction(): void {
    log('faction');
    const id = playerField('faction_id');
    if (!id) {
      openScreen('faction_list_view');
      return;
    }
    findView('faction_view').renderFactionExternal(id, true, true);
    showTitle(QorLanguage.fetch('header.faction'));
  }

  menuBank(): void {
    log('bank');
    openCard('bank');
  }

  menuMessages(): void {
    log('messages');
    openScreen('msg_view');
  }

  async menuChat(): Promise<void> {
    if (await openScreen('chat_view')) log('chat');
  }

  menuLeaderboard(): void {
    openScreen('leaderboard_view');
  }

  menuServer(): void {
    log('server');
    openScreen('server_settings_view');
  }

  menuSupport(): void {
    log('support');
    openScreen('support_view', { req_id: 'MenuView.menuSupport' });
  }

  menuTutorial(): void {
    openScreen('tutorial_view', { req_id: 'MenuView.menuTutorial' });
  }

  menuHelp(): void {
    log('help');
    openScreen('help_view', { req_id: 'MenuView.menuHelp' });
  }

  menuFeedback(): void {
    log('feedback');
    openCard('feedback');
  }

  /** The game's own forum is still for its makers. */
  menuForum(): void {
    if (playerField('admin') || this.framework.config('env') === 'dev') {
      openScreen('forum_view', { req_id: 'ForumView:render', dont_track: true });
      return;
    }
    log('forum');
    this.openUrl(this.framework.config('forum_url'));
  }

  menuSettings(): void {
    log('account');
    openCard('game_settings');
  }

  menuCrossPlatform(): void {
    openScreen('cross_platform_view');
  }

  menuTerms(): void {
    log('terms');
    this.openUrl(this.framework.config('terms_url'));
  }

  menuPrivacy(): void {
    log('privacy');
    this.openUrl(this.framework.config('privacy_url'));
  }

  /** Leaves the game for a web page, if the player agrees. */
  openUrl(address: string | false): boolean {
    const agreed =
      Boolean(address) && confirm('You are about to visit an external website, would you like to continue?');
    if (agreed) this.framework.openWebPage(String(address));
    return agreed;
  }
}
