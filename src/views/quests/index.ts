import { OutbreakAssistModalView, outbreak_assist } from './assist/outbreak_assist_modal_view';
import { daily_quest_available_reward, daily_quest_complete, daily_quest_help } from './cards/daily_quests';
import { battle_arena_locked, locked_feature, locked_location, travel } from './cards/locks';
import { low_income, missing_quest_items } from './cards/missing_items';
import { QuestView } from './job_list/quest_view';
import { QuestResponseView } from './result/quest_response_view';
import { TravelView } from './travel/travel_view';

export const questClasses = { OutbreakAssistModalView, QuestResponseView, QuestView, TravelView };

export const questViews = {
  quest_response_view: 'QuestResponseView',
  quest_view: 'QuestView',
  travel_view: 'TravelView',
} as const;

/** Inline cards about jobs, and about places that are still closed. */
export const questCards = {
  battle_arena_locked,
  daily_quest_available_reward,
  daily_quest_complete,
  daily_quest_help,
  locked_feature,
  locked_location,
  low_income,
  missing_quest_items,
  outbreak_assist,
  travel,
};
