import type { ActionPath, AnswerTo } from '../../../contract';
import type { Boss } from '../../../contract/bosses';
import { told } from '../../../plugins/given';
import { askOnce } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { path } from '../../../ui/path';
import { findView, standingView } from '../../../ui/registered';
import { battleSegments, isRaid } from '../boss';
import { sayWhy } from '../raids/refused';
import { locksOf } from './boss_row';

/** Whatever opens a battle answers alike. */
type Opening = ActionPath<
  'do_start_boss_new' | 'do_start_raid_pass' | 'do_load_boss_new' | 'do_view_collect_raid'
>;

/** What brings a battle that was opened before. A raid that is won has a request of its own. */
export function viewing(boss: Boss): Opening {
  const { raid_object: raid } = boss;
  return raid && Number(raid.dead) === 1
    ? path('do_view_collect_raid', raid.boss_id, raid.user_id, raid.start_ts, raid._id)
    : path('do_load_boss_new', ...battleSegments(boss));
}

/** By the buttons of a boss's row. */
const ROADS = {
  startBoss: ({ id, u_id }: Boss): Opening => path('do_start_boss_new', id, u_id),
  startRaidPass: ({ id, u_id }: Boss): Opening => path('do_start_raid_pass', id, u_id),
  viewBoss: viewing,
};

/** A battle opens with what is known of it, unless that was refused or nothing came at all. */
export const isOpened = ({ response, boss }: AnswerTo<Opening>): boolean =>
  response ? response.txn === true : Boolean(boss);

/** Leads from a boss's row into its battle. Gives the battle once it's open; else the player has heard why not. */
export async function openBattle(
  button: HTMLElement,
  boss: Boss,
  road: keyof typeof ROADS,
): Promise<Boss | undefined> {
  const reply = await askOnce(button, ROADS[road](boss), { req_id: `BossBattleListView.${road}` });
  if (reply.state !== 'answered') return undefined;
  if (!isOpened(reply.answer)) {
    sayWhy(reply.answer);
    return undefined;
  }
  const opened = { ...boss, ...told(reply.answer.boss) };
  enterBattle(opened, reply.answer);
  return opened;
}

/** What its answer leaves out of the raids' event, their list has told. */
export function enterBattle(boss: Boss, { response, raid_invite }: AnswerTo<Opening>): void {
  const list = standingView('battle_sub_view');
  const { raid_shop, raid_bounty } = { ...(list && list.raid_event), ...told(response) };
  const event = isRaid(boss) && { raid_shop, raid_bounty };
  findView('boss_battle_details_view').open({ boss, raid_invite, ...event });
}

/** A raid wants keys: their card leads to where they are found. */
export function viewRequirements(boss: Boss): void {
  const locks = locksOf(boss);
  if (isRaid(boss) && locks.every(({ category }) => category === 'key')) openCard('raid_boss');
  else if (locks.length > 0) openCard('boss_requirements', locks);
}
