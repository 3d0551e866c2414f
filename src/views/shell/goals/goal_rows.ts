import type { UserFields } from '../../../app/models/user_fields';
import type { Goals } from '../../../contract/shell';
import type { Words } from '../../../plugins/qor_language';
import { badgeText, integer, percentOf } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';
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

/** What can be collected at once. */
export const waiting = ({ rewards, season }: Goals) => ({
  reward: rewards !== undefined && !trueLike(rewards.has_collected_today),
  ticket: trueLike(rewards?.lottery_free_ticket),
  season: trueLike(season),
});

/** What the player can still do today, row by row. */
export function goalRows(
  answer: Goals,
  player: Partial<UserFields>,
  { texts, maxima, has_loot }: Setting,
): Goal[] {
  const { fq_title, fq_prog = 0, fq_max = 0, fq_prog_type, ach = 0, ach_max = 0 } = player;
  const { rewards, daily_quest, loot_chest } = answer;
  const { reward, ticket, season } = waiting(answer);
  const { value, max, complete } = gamerPoints(player, maxima);
  const missions = (has_loot && integer(daily_quest)) || 0;
  const cases = (has_loot && integer(loot_chest)) || 0;
  const rows: (Goal | false | '' | undefined)[] = [
    fq_title && {
      id: 'goals_faction_quest',
      icon: 'icon-flying-flag',
      link: 'bb_faction_quest',
      title: texts.faction_quests,
      note: fq_title,
      bar: progress(fq_prog, fq_max, fq_prog_type || texts.completed),
    },
    rewards && {
      id: 'daily_reward_goal',
      icon: 'icon-present',
      link: 'daily_rewards',
      title: `${texts.daily_reward} - ${texts.day} ${rewards.days_current}`,
      note: reward ? texts.time_remaining : texts.unlock_next,
      timer: 'reward',
      badge: reward ? 1 : undefined,
      complete: !reward,
    },
    ticket && {
      id: 'goals_daily_lottery',
      icon: 'icon-ticket',
      link: 'daily_lottery',
      title: texts.daily_lottery_title,
      note: texts.daily_lottery_sub_title,
      badge: 1,
      badge_id: 'lottery_circle_element',
    },
    season && {
      id: 'goals_faction_season',
      icon: 'icon-laurels-trophy',
      link: 'bb_faction_season',
      title: texts.faction_season_title,
      note: texts.faction_season_sub_title,
      badge: 1,
      badge_id: 'faction_circle_element',
    },
    {
      id: 'gp_goal',
      icon: 'currency-gp',
      link: 'daily_gp',
      title: texts.daily_gamer_points,
      note: complete ? undefined : texts.time_remaining,
      timer: !complete && 'midnight',
      bar: progress(value, max, texts.gp),
      badge: complete ? undefined : '!',
      badge_id: 'gp_circle_element',
      complete,
    },
    missions > 0 && {
      id: 'goals_daily_quest',
      icon: 'icon-truck',
      link: 'bb_daily_quest',
      title: texts.daily_quests_title,
      note: texts.daily_quests_sub_title,
      badge: badgeText(missions),
      badge_id: 'goal_circle_element',
    },
    cases > 0 && {
      id: 'goals_loot_chest',
      icon: 'icon-wooden-crate',
      link: 'bb_loot_chest',
      title: texts.loot_chest_title,
      note: texts.loot_chest_sub_title,
      badge: badgeText(cases),
      badge_id: 'loot_chest_circle_element',
    },
    {
      id: 'goals_achievements',
      icon: 'icon-trophy',
      link: 'bb_achievements',
      title: texts.ach,
      bar: progress(ach, ach_max, texts.completed),
    },
  ];
  return rows.filter((row) => typeof row === 'object');
}

function progress(value: number, max: number, unit: string): Goal['bar'] {
  const percent = percentOf(value, max);
  return { percent, text: `${value.toLocaleString()} / ${max.toLocaleString()} ${unit} (${percent}%)` };
}
