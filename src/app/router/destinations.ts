import { framework } from '../../plugins/framework';
import { integer } from '../../ui/numbers';
import { path } from '../../ui/path';
import { findView } from '../../ui/registered';
import { attempt } from '../attempt';
import { newFactionRouter } from '../factions';
import { playerField } from '../loaded_player';
import { openScreen } from '../open_screen';
import { openProfile } from '../profiles';

/** What a link adds to a screen's request, such as the reward that waits there. */
type Form = Record<string, unknown>;

export const allNumeric = (...values: unknown[]): boolean =>
  values.every((value) => integer(value) !== undefined);

/** Tells whether the home screen stands. Its answer may hold rewards that other screens would claim. */
export async function viewHome(data?: Form): Promise<boolean> {
  const reply = await framework.ask('load_home_new/', {
    req_id: 'Router._viewHome',
    ignore_lock: true,
    data,
  });
  if (reply.state !== 'answered') return false;
  return attempt('home_view', () => findView('home_view').render(reply.answer));
}

export async function viewMessages(): Promise<void> {
  if (await viewHome()) openScreen('message_view');
}

export function viewRaids(data?: Form): void {
  openScreen('boss_list_view', {
    path: 'load_bosses_new/raid',
    req_id: 'Router._viewRaidBosses',
    ignore_lock: true,
    data,
  });
}

export function viewNews(data?: Form): void {
  openScreen('news_view', { path: 'load_social_new', req_id: 'Router._viewNews', ignore_lock: true, data });
}

export function viewClan(variant?: string): void {
  openScreen(variant === 'allies_view' ? 'captains_view' : 'squad_view', {
    req_id: 'Router.viewClan',
    ignore_lock: true,
  });
}

export function joinBossBattle(owner = '', boss = '', start = ''): void {
  if (!allNumeric(owner, boss, start)) {
    viewHome();
    return;
  }
  openScreen('boss_battle', {
    path: path('do_load_boss_new', boss, owner, start, ''),
    req_id: 'Router._joinBossBattle',
    ignore_lock: true,
  });
}

/** A raid's invite comes with the link that opened the app, or behind the raid's id: `777&invite=ab12`. */
export function joinRaid(raid = ''): void {
  if (!raid) {
    viewHome();
    return;
  }
  const [id = '', ...pieces] = raid.split('&');
  const given = pieces.find((piece) => piece.startsWith('invite='))?.slice('invite='.length);
  const invite = (framework.getDeepLinkParams() || {}).invite || given;
  openScreen('boss_battle', {
    path: invite ? path('do_load_raid', id) : path('do_load_raid', id, ''),
    req_id: 'Router._joinRaidBossBattle',
    ignore_lock: true,
    ...(invite && { data: { invite } }),
  });
}

export function viewProfile(id?: string): void {
  openProfile(id, { req_id: 'Router._viewProfile', ignore_lock: true });
}

/** The named faction, else the player's own, else the list of all. */
export function viewFaction(id?: string, data?: Form): void {
  const shown = integer(id || playerField('faction_id'));
  if (!shown) {
    newFactionRouter().renderFactionList(data);
    return;
  }
  findView('faction_view').renderFactionExternal(shown, true, false, false, data);
}
