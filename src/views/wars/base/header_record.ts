import type { ArenaFigures, FactionWarFigures, Occasion } from '../../../contract/wars';
import { type Count, figure, integer } from '../../../ui/numbers';
import type { AnyWarMode, HeaderBox } from './mode';

interface Fields extends Occasion, ArenaFigures, FactionWarFigures {
  /** Name the war that runs. */
  b_ts: Count;
  w_ts: Count;
}

/** What the top of a mode may tell. Each mode has some of it, and most answers a part of that. */
export type HeaderFields = { [Name in keyof Fields]?: Fields[Name] | false };

/** Of these, false is news like any other. */
const FLAGS = ['is_active', 'is_in', 'dead', 'killed', 'sudden_death'] as const;
type FlagName = (typeof FLAGS)[number];
const isFlag = (name: keyof Fields): boolean => FLAGS.includes(name as FlagName);
type Known = { [Name in keyof Fields]?: Name extends FlagName ? Fields[Name] : Exclude<Fields[Name], false> };

/** What will happen by itself: the war's next part, a point of stamina, a token, the end of a knock-out. */
const CLOCKS = { time: 'war', st_curr: 'stamina', token_ts: 'token', r_ts: 'return' } as const;
type Clock = (typeof CLOCKS)[keyof typeof CLOCKS];

/** In seconds. */
const MOST_PATIENT = 64;

/** The figures of a mode, and when they change by themselves. */
export interface WarHeader extends Known {
  /** In milliseconds since 1970. */
  due: Partial<Record<Clock, number>>;
  /** How often in a row the server said that it's about to happen. */
  overdue: Partial<Record<Clock, number>>;
}

/** The record before any answer. Only its patience outlives the one before. */
export const newHeader = ({ overdue = {} }: Partial<WarHeader> = {}): WarHeader => ({ due: {}, overdue });

/** A figure that is false: there is none, or no news of it where the answer tells only a part. */
function newsOf(fields: AnyWarMode['fields'], answer: HeaderFields, all: boolean): Known {
  const news = fields.flatMap((name): [string, unknown][] => {
    const value = answer[name];
    if (value === undefined) return [];
    if (value !== false || isFlag(name)) return [[name, value]];
    return all ? [[name, undefined]] : [];
  });
  return Object.fromEntries(news);
}

/** The fields of the player's own record that an answer tells among the war's. */
export function levelOf({ lvl, lvl_xp, lvl_max, lvl_prog }: HeaderFields) {
  const level = Object.entries({ lvl, lvl_xp, lvl_max, lvl_prog });
  return Object.fromEntries(level.filter(([, value]) => figure(value) !== undefined));
}

/** In how many seconds something happens. `r_ts` is its moment, which nobody has who isn't out. */
function secondsLeft(name: keyof typeof CLOCKS, value: unknown, now: number): number | undefined {
  const time = integer(value);
  if (name !== 'r_ts') return time;
  return time ? time - Math.floor(now / 1000) : undefined;
}

/**
 * The record after an answer, which may tell all or a part: the rest is as it was, unless it's about another war. A
 * clock keeps its moment until a new figure sets it. What is due in 0 seconds is asked for again, ever more seldom.
 */
export function takeHeader(
  { fields }: Pick<AnyWarMode, 'fields'>,
  answer: HeaderFields,
  now: number,
  last: WarHeader,
  all = false,
): WarHeader {
  const news = newsOf(fields, answer, all);
  const isOther = all && 'current_ts' in news && integer(news.current_ts) !== integer(last.current_ts);
  const before = isOther ? newHeader(last) : last;
  const due = { ...before.due };
  const overdue = { ...before.overdue };
  // The war's clock has run out, and nobody says what comes next.
  const isSpent = !('time' in news) && due.war !== undefined && due.war <= now;
  const told = isSpent ? { ...news, time: 0 } : news;
  for (const [name, clock] of Object.entries(CLOCKS) as [keyof typeof CLOCKS, Clock][]) {
    if (!(name in told)) continue;
    const seconds = secondsLeft(name, told[name], now);
    if (seconds === undefined) {
      due[clock] = undefined;
      continue;
    }
    const times = overdue[clock] ?? 0;
    due[clock] = now + 1000 * (seconds > 0 ? seconds : Math.min(MOST_PATIENT, 2 ** times));
    overdue[clock] = seconds > 0 ? 0 : times + 1;
  }
  return { ...before, ...news, due, overdue };
}

export interface Change {
  box: HeaderBox;
  change: number;
}

/** What has become more or less, for the boxes to flash. */
export function changesOf(
  { counted }: Pick<AnyWarMode, 'counted'>,
  before: HeaderFields,
  after: HeaderFields,
): Change[] {
  return (Object.entries(counted) as [keyof HeaderFields, HeaderBox][]).flatMap(([name, box]) => {
    const [old, fresh] = [figure(before[name]), figure(after[name])];
    const change = old === undefined || fresh === undefined ? 0 : fresh - old;
    return change === 0 ? [] : [{ box, change }];
  });
}
