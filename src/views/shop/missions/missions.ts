import { openScreen } from '../../../app/open_screen';
import type { ScreenName } from '../../../app/screens';
import type { MissionList } from '../../../contract/loot';
import { framework } from '../../../plugins/framework';
import { secondsLeft } from '../../../ui/countdown';
import { integer } from '../../../ui/numbers';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';

const DAYS = ['time_to_next_day', 'time_to_second_day', 'time_to_third_day'] as const;

/** The list as the server would send it by now. `since`: when it came. */
export const missionsNow = (list: MissionList, since: number): MissionList => ({
  ...list,
  ...Object.fromEntries(DAYS.map((day) => [day, secondsLeft(list[day], since)])),
});

/** Places for more missions, each with the seconds until its own comes. */
export function freePlaces(answer: MissionList, taken: number) {
  const free = (integer(answer.quest_maximum) ?? 0) - taken;
  return Array.from({ length: Math.max(0, free) }, (_, index) => ({ index, seconds: answer[DAYS[index]!] }));
}

/** Where each kind of mission is done, by its number. */
const PLACES: Record<string, ScreenName> = {
  1: 'quest_list_view',
  2: 'fight_list_view',
  3: 'boss_list_view',
  4: 'mini_game_view',
  5: 'fight_list_view',
  6: 'news_view',
  7: 'gifts_received_view',
  9: 'lottery_view',
  10: 'fight_list_view',
  11: 'fight_list_view',
  13: 'squad_view',
};

const BOSSES = '3';

/** What the feed of friends shows first. */
const HELP: Record<string, string> = { MG_HELP: 'minigame_help', QUEST_HELP: 'quest_help' };

export function goTo(type: string, help_type = ''): void {
  const home = findView('home_view');
  if (type === '8') home.showBoosts();
  if (type === '12') home.showFaction();
  const place = PLACES[type];
  if (!place) return;
  const help = HELP[help_type];
  if (help) framework.writeString('social_pref', help);
  openScreen(place, {
    req_id: 'DailyQuest.navTo',
    ...(type === BOSSES && { path: path('load_bosses_new', String(framework.config('boss_default'))) }),
  });
}
