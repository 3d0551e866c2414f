import type { TutorialStage } from '../../src/contract/player';
import type { Player } from './player';

/** The stages that a new player walks, in this order. */
const STAGES: string[] = [
  'char_select',
  'name_change',
  'quest_intro',
  'quest_1',
  'quest_2',
  'quest_3',
  'level_up',
  'fight_intro',
  'fight_list_1',
  'fight_1',
  'skill_1',
  'fight_list_2',
  'fight_2',
  'inventory_intro',
  'inventory_gift',
  'inventory_go_to_arm',
  'inventory_arm',
  'fight_list_3',
  'fight_3',
  'skill_2',
  'properties_intro',
  'properties_buy',
  'properties_buy_modal',
  'grow_generals',
  'hired_generals',
  'hired_generals_buy',
  'human_generals',
  'daily_rewards',
  'daily_rewards_collect',
  'conclusion',
] satisfies TutorialStage[];

export const FIRST_STAGE = STAGES[0]!;

/** The second fight is lost, so that there is something to win back. Undefined outside these lessons. */
export function lessonWon({ stage }: Player): boolean | undefined {
  return stage?.startsWith('fight_list') ? stage !== 'fight_list_2' : undefined;
}

/** The player has done what the stage asks. A stage that was left before moves nobody. */
export function leaveStage(player: Player, stage: string | undefined): void {
  if (!stage || player.stage !== stage) return;
  const at = STAGES.indexOf(stage);
  player.stage = (at >= 0 && STAGES[at + 1]) || '';
  if (player.stage) return;
  player.packWaits = true;
  // The end is told once; after it the stage is empty.
  player.once.ftue_key = 'ftue_complete';
}
