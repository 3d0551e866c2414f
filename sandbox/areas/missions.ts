/*
 * Shows a player's daily missions and counts the steps towards them. missionRecord shapes a
 * mission for the list, for the history and for the news of a finished one. Other areas call
 * stepMission after an act that counts, and it leaves that news on player.once. A re-roll that
 * succeeds answers with the list, read anew.
 */
import type { MissionKind } from '../../src/contract/loot';
import { CASES, caseCount } from '../world/cases';
import { midnightAfter } from '../world/daily_rewards';
import { countMission, type Mission, MOST_MISSIONS, missionsOf, reroll } from '../world/missions';
import type { Player } from '../world/player';
import { dayName, type Picture } from '../world/record';
import { DAY } from '../world/time';
import { answering } from './answering';
import type { PlayerAsk } from './area';

/**
 * The percentage is rounded down, so 100 is not shown early: 2 of 3 give 66.
 */
function missionRecord({ id, kind, done }: Mission, picture: Picture) {
  const { name, image } = CASES[kind.reward];
  return {
    id,
    name: kind.name,
    subname: `${kind.goal} ${kind.unit}`,
    types: [kind.type],
    help_type: kind.help_type,
    progress: {
      percent: Math.floor((done * 100) / kind.goal),
      string_p1: `${done}/${kind.goal}`,
      string_p2: kind.unit,
    },
    rewards: [{ name, image: picture(image), quantity: 1, level: 1 }],
  };
}

function missionList({ player, picture }: PlayerAsk) {
  // rerolled is the time from which a re-roll may be used: rerolls is 1 from then on and 0 before.
  const { active, past, rerolled } = missionsOf(player);
  const left = midnightAfter(player.now()) - player.now();
  return {
    quest_maximum: String(MOST_MISSIONS),
    daily_quests: active.map((mission) => missionRecord(mission, picture)),
    rerolls: Number(player.now() >= rerolled),
    chest_count: caseCount(player),
    time_to_next_day: left,
    time_to_second_day: left + DAY,
    time_to_third_day: left + 2 * DAY,
    quest_history: past.map((mission) => ({
      ...missionRecord(mission, picture),
      rerolled: mission.rerolled,
      ts: dayName(mission.at),
    })),
  };
}

/** The next answer tells of the mission that this step ends. */
export function stepMission(player: Player, type: MissionKind, picture: Picture): void {
  // countMission gives back a mission when this step has ended it; otherwise player.once stays
  // untouched.
  const mission = countMission(player, type);
  if (!mission) return;
  Object.assign(player.once, {
    loot_chest_count: caseCount(player),
    daily_quest_complete: [missionRecord(mission, picture)],
  });
}

export const missionActions = answering<PlayerAsk>()({
  view_daily_quest_list: missionList,

  reroll_daily_quest: (ask) =>
    reroll(ask.player, ask.args[0])
      ? missionList(ask)
      : { txn: false as const, msg: 'You have used your re-roll for today.' },
});
