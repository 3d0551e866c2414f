import type { UserFields } from '../../../app/models/user_fields';
import type { Goals } from '../../../contract/shell';
import type { TextOf, Words } from '../../../plugins/qor_language';
import { badgeText, integer, percentOf } from '../../../ui/numbers';
import { gamerPoints, type Maxima } from './gamer_points_data';

export interface Goal {
  id: string;
  icon: string;
  /** The class that carries its tap. */
  link: string;
  title: string;
  note?: string;
  /** The time until then stands behind the note. */
  timer?: 'reward' | 'midnight' | false;
  badge?: number | string;
  /** The badge's element, which goes while the feature is locked. */
  badge_id?: string;
  bar?: { percent: number; text: string };
  complete?: boolean;
}

interface Setting {
  texts: Words<'goals'>;
  maxima: Maxima;
  /** Missions and loot cases are part of the game. */
  has_loot: boolean;
}

/** What the player can still do today, row by row. */
export function goalRows(
  { rewards, season, daily_quest, loot_chest }: Goals,
  player: Partial<UserFields>,
  { texts, maxima, has_loot }: Setting,
): Goal[] {
  const text = (key: TextOf<'goals'>) => texts[key];
  const goals: Goal[] = [];

  if (player.fq_title) {
    const { fq_prog = 0, fq_max = 0, fq_prog_type } = player;
    goals.push({
      id: 'goals_faction_quest',
      icon: 'icon-flying-flag',
      link: 'bb_faction_quest',
      title: text('faction_quests'),
      note: player.fq_title,
      bar: progress(fq_prog, fq_max, fq_prog_type || text('completed')),
    });
  }
  const collected = rewards.has_collected_today;
  goals.push({
    id: 'daily_reward_goal',
    icon: 'icon-present',
    link: 'daily_rewards',
    title: `${text('daily_reward')} - ${text('day')} ${rewards.days_current}`,
    note: text(collected ? 'unlock_next' : 'time_remaining'),
    timer: 'reward',
    badge: collected ? undefined : 1,
    complete: collected,
  });
  if (rewards.lottery_free_ticket) {
    goals.push({
      id: 'goals_daily_lottery',
      icon: 'icon-ticket',
      link: 'daily_lottery',
      title: text('daily_lottery_title'),
      note: text('daily_lottery_sub_title'),
      badge: 1,
      badge_id: 'lottery_circle_element',
    });
  }
  if (season) {
    goals.push({
      id: 'goals_faction_season',
      icon: 'icon-laurels-trophy',
      link: 'bb_faction_season',
      title: text('faction_season_title'),
      note: text('faction_season_sub_title'),
      badge: 1,
      badge_id: 'faction_circle_element',
    });
  }
  const { value, max, complete } = gamerPoints(player, maxima);
  goals.push({
    id: 'gp_goal',
    icon: 'currency-gp',
    link: 'daily_gp',
    title: text('daily_gamer_points'),
    note: complete ? undefined : text('time_remaining'),
    timer: !complete && 'midnight',
    bar: progress(value, max, text('gp')),
    badge: complete ? undefined : '!',
    badge_id: 'gp_circle_element',
    complete,
  });
  const missions = integer(daily_quest) ?? 0;
  if (missions > 0 && has_loot) {
    goals.push({
      id: 'goals_daily_quest',
      icon: 'icon-truck',
      link: 'bb_daily_quest',
      title: text('daily_quests_title'),
      note: text('daily_quests_sub_title'),
      badge: badgeText(missions),
      badge_id: 'goal_circle_element',
    });
  }
  const cases = integer(loot_chest) ?? 0;
  if (cases > 0 && has_loot) {
    goals.push({
      id: 'goals_loot_chest',
      icon: 'icon-wooden-crate',
      link: 'bb_loot_chest',
      title: text('loot_chest_title'),
      note: text('loot_chest_sub_title'),
      badge: badgeText(cases),
      badge_id: 'loot_chest_circle_element',
    });
  }
  goals.push({
    id: 'goals_achievements',
    icon: 'icon-trophy',
    link: 'bb_achievements',
    title: text('ach'),
    bar: progress(player.ach ?? 0, player.ach_max ?? 0, text('completed')),
  });
  return goals;
}

function progress(value: number, max: number, unit: string): Goal['bar'] {
  const percent = percentOf(value, max);
  return { percent, text: `${value.toLocaleString()} / ${max.toLocaleString()} ${unit} (${percent}%)` };
}
