import type { MissionKind } from '../../src/contract/loot';
import { type Case, giveCase } from './cases';
import { midnightAfter } from './daily_rewards';
import type { Player } from './player';

interface Kind {
  /** The number by which the app knows where it is done. */
  type: MissionKind;
  name: string;
  goal: number;
  unit: string;
  help_type?: 'MG_HELP' | 'QUEST_HELP';
  reward: Case;
}

const KINDS: Kind[] = [
  { type: 1, name: 'Clear the Streets', goal: 15, unit: 'Outbreaks', reward: 'relief' },
  { type: 2, name: 'Hold the Line', goal: 8, unit: 'Fights', reward: 'relief' },
  { type: 6, name: 'Lend a Hand', goal: 3, unit: 'Friends Helped', help_type: 'QUEST_HELP', reward: 'siege' },
  { type: 4, name: 'A Spare Minute', goal: 10, unit: 'Challenge Turns', reward: 'relief' },
  { type: 1, name: 'Night Shift', goal: 20, unit: 'Outbreaks', reward: 'siege' },
  { type: 2, name: 'Pick a Fight', goal: 5, unit: 'Fights', reward: 'relief' },
  { type: 9, name: 'Try Your Luck', goal: 3, unit: 'Lottery Tickets', reward: 'siege' },
  { type: 7, name: 'Share Alike', goal: 3, unit: 'Gifts Sent', reward: 'relief' },
  { type: 8, name: 'Pass the Flask', goal: 3, unit: 'Boosts Sent', reward: 'siege' },
];

export interface Mission {
  id: number;
  kind: Kind;
  done: number;
}

/** What a player has been asked to do. */
export interface Missions {
  active: Mission[];
  past: (Mission & { rerolled: boolean; at: number })[];
  /** No other re-roll until then. */
  rerolled: number;
  /** When the next one comes, if there is room. */
  next: number;
  given: number;
}

export const MOST_MISSIONS = 3;

export const noMissions = (): Missions => ({ active: [], past: [], rerolled: 0, next: 0, given: 0 });

/** Each midnight brings one. */
export function missionsOf(player: Player): Missions {
  const { missions } = player;
  while (missions.next <= player.now() && !player.stage) {
    if (missions.active.length < MOST_MISSIONS) missions.active.push(newMission(missions));
    missions.next = missions.next ? midnightAfter(missions.next) : midnightAfter(player.now());
  }
  return missions;
}

function newMission(missions: Missions): Mission {
  missions.given += 1;
  return { id: missions.given, kind: KINDS[(missions.given - 1) % KINDS.length]!, done: 0 };
}

/** Swaps one for another, once a day. */
export function reroll(player: Player, id: string | undefined): boolean {
  const missions = missionsOf(player);
  const index = missions.active.findIndex((mission) => String(mission.id) === id);
  if (index < 0 || player.now() < missions.rerolled) return false;
  const [old] = missions.active.splice(index, 1, newMission(missions));
  missions.past.unshift({ ...old!, rerolled: true, at: player.now() });
  missions.rerolled = midnightAfter(player.now());
  return true;
}

/** A step in the first mission of a type. Returns the one that it ends: its card waits for an answer without another. */
export function countMission(player: Player, type: MissionKind): Mission | undefined {
  const { active, past } = missionsOf(player);
  const mission = active.find(({ kind }) => kind.type === type);
  if (!mission) return undefined;
  mission.done = Math.min(mission.kind.goal, mission.done + 1);
  if (mission.done < mission.kind.goal || player.once.alert) return undefined;
  active.splice(active.indexOf(mission), 1);
  past.unshift({ ...mission, rerolled: false, at: player.now() });
  giveCase(player, mission.kind.reward);
  return mission;
}
