import { formatCountdownTime, formatNumber } from '../../../app/controller/format';
import type { Calendar, Home } from '../../../contract/shell';
import type { Words } from '../../../plugins/qor_language';
import { type Count, integer, isNumeric, nounFor, shown } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';

/** What depends on the build that shows the screen. */
interface HomeSetting {
  texts: Words<'home'>;
  offers_app: boolean;
  has_battle_royale: boolean;
}

export type HomeData = ReturnType<typeof homeData>;

/** What the home screen shows of an answer. */
export function homeData(answer: Home, { texts, offers_app, has_battle_royale }: HomeSetting) {
  const { stats, location, blitz, battle_arena: arena, lottery, calendar, bosses_badge } = answer;
  const blitz_timer_value = integer(blitz?.time_left);
  const battle_arena_timer_value = integer(arena?.ts);
  const draw_in = integer(lottery?.estimated_next_draw_in);
  return {
    mobile_web: offers_app,
    guild_text: texts.guild_joined,
    raid_active: answer.raid_active,
    bosses_count: bosses_badge,
    has_avail_bosses: typeof bosses_badge === 'string' && (integer(bosses_badge) ?? 0) > 0,
    link_state: answer.link_state,
    stats: stats && figures(stats, texts),
    inventory: stats && inventory(stats, texts),
    location: location && {
      loc_name: location.loc_name,
      progress: [location.loc_cnt, location.loc_complete, location.loc_prog].every(isNumeric) && {
        quests_total: location.loc_cnt,
        quests_completed: location.loc_complete,
        quest_completion: location.loc_prog,
      },
    },
    ...calendarState(calendar ?? {}),
    blitz_active: trueLike(blitz?.is_active),
    blitz_timer_value,
    blitz_time_left: time(blitz_timer_value),
    battle_royale_enabled: Boolean(stats && answer.battle_royale_enabled && has_battle_royale),
    battle_arena_locked: trueLike(arena?.locked),
    battle_arena_active: trueLike(arena?.is_active),
    battle_arena_min_lvl: arena?.min_lvl,
    battle_arena_timer_value,
    battle_arena_timer: time(battle_arena_timer_value),
    has_lottery: Boolean(lottery),
    lottery_jackpot: shown(lottery?.current_jackpot),
    estimated_next_draw_in: draw_in ?? 0,
    next_draw: draw_in === undefined || draw_in > 0 ? time(draw_in) : texts.in_progress,
  };
}

const time = (seconds: number | undefined): string | undefined =>
  seconds === undefined ? undefined : formatCountdownTime(seconds);

const short = (value: Count | undefined) => shown(formatNumber(value, { comma_split: true }));

const squad = (count: Count | undefined, max: Count | undefined) =>
  isNumeric(count) && isNumeric(max) && { count, max, full: integer(count) === integer(max) };

function figures(stats: NonNullable<Home['stats']>, texts: HomeSetting['texts']) {
  const rivals = integer(stats.rival_count) ?? 0;
  return {
    income: short(stats.income),
    upkeep: short(stats.upkeep),
    battle_wins: short(stats.battle_wins),
    wins: nounFor(stats.battle_wins, texts.wins),
    battle_kills: short(stats.battle_kills),
    kills: nounFor(stats.battle_kills, texts.kills),
    total_attack: shown(stats.total_attack),
    total_defense: shown(stats.total_defense),
    rival_count: rivals >= 99 ? '99+' : rivals,
    hired: squad(stats.hired_generals, stats.max_hired),
    recruited: squad(stats.friend_generals, stats.max_friend),
  };
}

const inventory = (stats: NonNullable<Home['stats']>, texts: Words<'home'>) =>
  (['inv_weapons', 'inv_clan', 'inv_vehicles', 'inv_armour'] as const)
    .filter((name) => stats[name] !== undefined)
    .map((name) => ({ value: stats[name], label: texts[name] }));

/** One key opens a window in every calendar that runs; the row waits for the last of them. */
function calendarState(calendars: Record<string, Calendar>) {
  const pending = Object.values(calendars).filter(({ time_left }) => time_left != null);
  const key_timer_value = Math.max(0, ...pending.map(({ next_shot }) => integer(next_shot) ?? 0));
  return {
    has_pending_calendars: pending.length > 0,
    has_calendar_shots: pending.some(({ has_shots }) => has_shots),
    key_timer_value,
    next_shot: time(key_timer_value),
  };
}
