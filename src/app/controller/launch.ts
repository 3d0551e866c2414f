import type { Home } from '../../contract/shell';
import type { Callback } from '../../framework/types';
import { waitAfter } from '../../page/backoff';
import { framework } from '../../plugins/framework';
import { callback } from '../../ui/callback';
import { afterDrawing, pageNow } from '../../ui/page';
import { findView, standingView, type ViewKey } from '../../ui/registered';
import { attempt } from '../attempt';
import { loadedPlayer } from '../loaded_player';
import { openScreen } from '../open_screen';
import { setAnalyticsScreen } from './analytics';
import { askPatiently } from './asleep';
import { startChat } from './chat';
import { checkDeepLink } from './links';
import { displayLoginView } from './login';
import { reboot } from './sleep';
import { checkVersion } from './version';

const bannerStrip = (banners: string, own: boolean) => ({
  base_banners: framework.config(banners),
  include_border: own,
  skip_update: !own,
  auto_scroll: own,
});

/** Made once the first player's record stands, in this order; they live as long as the page. */
function createCoreViews(): void {
  const user = framework.fetchObject('user');
  const core: [key: ViewKey, options?: object][] = [
    ['card'],
    ['panel'],
    ['header', { user }],
    ['footer', { user }],
    ['carousel_default', bannerStrip('home_banner_images', true)],
    ['carousel_games', bannerStrip('home_banner_games', false)],
    ['full_modal'],
    ['inline_card', { user }],
    ['profile_modal'],
    // Follows what happens to the squad on other screens.
    ['clan_view'],
    ['menu'],
    ['goals'],
  ];
  for (const [key, options] of core) findView(key, options);
}

function drawCoreViews(): void {
  for (const [key, container] of [['header'], ['footer'], ['menu', '#menu_container']] as const) {
    const view = standingView(key);
    if (view) view.render(container);
  }
  framework.deleteItem('core_view_failures');
}

/** A frame that can't draw is a broken page: it starts anew, more patiently each time. */
function stands(draw: () => void): boolean {
  try {
    draw();
    return true;
  } catch (error) {
    framework.err('DrovekMobile :: Unable to render core views', error);
    setTimeout(reboot, waitAfter(framework.getCounterValue('core_view_failures')));
    framework.incrementCounter('core_view_failures');
    return false;
  }
}

/** Exactly one road to the first screen waits for the player's record, however often someone signs in. */
export function awaitPlayer(): void {
  framework.stopListenFor('user_saved');
  const viewsStand = standingView('header') !== false;
  framework.listenFor('user_saved', callback(displayInitialView, viewsStand));
}

export function displayInitialView(skipViews?: boolean): void {
  if (skipViews === true || stands(createCoreViews)) displayRoutedView(true);
}

export function displayRoutedView(fromLaunch?: boolean): void {
  if (!stands(drawCoreViews)) return;
  const player = framework.isAuthenticated() && loadedPlayer();
  if (!player) {
    displayLoginView('home_view_not_authd');
    return;
  }
  const stage = player.get('ftue_key');
  if (!stage) {
    launchHomeScreen(fromLaunch);
    return;
  }
  framework.notify('ftue_ready_to_route', 'app');
  framework.notify('do_ftue_route', 'app', { key: stage, from_launch: fromLaunch, name: false });
}

export async function launchHomeScreen(fromLaunch?: boolean, done?: Callback): Promise<void> {
  const session = framework.getSession();
  const reply = await askPatiently('load_home_new/');
  // The server keeps home closed, and has said why: all else is open.
  if (reply.state === 'dropped' && fromLaunch && session === framework.getSession()) startServices();
  if (reply.state !== 'answered') return;
  const home = findView('home_view');
  if (!(await attempt('home_view', () => home.render(reply.answer, fromLaunch)))) return;
  if (fromLaunch) afterDrawing(() => loadedPlayer() && startServices(reply.answer));
  done?.execute();
}

/** What the first screen needn't wait for. */
function startServices(home?: Home): void {
  const goals = standingView('goals');
  if (goals) goals.updateBadge();
  const badges = framework.fetchObject('badges');
  if (badges) badges.loadData();
  startChat(home?.chat?.room);
  findView('battle_royale').remind();
  if (framework.isNativeApp() && framework.config('env') !== 'dev') checkVersion();
  setTimeout(() => framework.plugin('QorGame', 'login'), 2000);
  framework.notify('app_home_initialized', 'app');
}

/** The tutorial leads a newcomer past the screen that the services start with. */
export function endTutorial(): void {
  if (!pageNow()) launchHomeScreen(true);
  else if (!globalThis.hasBootedAppHome) startServices();
  // A link that came meanwhile has waited. Whatever brought the end is drawn first.
  afterDrawing(checkDeepLink);
}

export function displayCharacterSelector(): void {
  const characters = framework.fetchObject('char_data');
  if (characters) findView('char_select_view').render(characters);
  else openScreen('char_select', { path: 'load_char_select/' });
  setAnalyticsScreen('character_selector');
}
