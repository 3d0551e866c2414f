import type { ArenaFigures, FactionWarFigures, Occasion, WarOver } from '../../../contract/wars';
import { type Count, figure, integer } from '../../../ui/numbers';
import type { AnyWarMode, HeaderBox } from './mode';

/** What the top of a mode may tell. Each mode has some of it, and most answers a part of that. */
export type HeaderFields = Partial<
  Occasion &
    Omit<ArenaFigures, 'health' | 'r_ts'> &
    Omit<FactionWarFigures, 'health'> & {
      health: Count | WarOver['health'];
      /** Name the war that runs. */
      b_ts: Count;
      w_ts: Count;
    }
>;

/** What will happen by itself: the war's next part, a point of stamina, a token, the end of a knock-out. */
const CLOCKS = { time: 'war', st_curr: 'stamina', token_ts: 'token', r_ts: 'return' } as const;
type Clock = (typeof CLOCKS)[keyof typeof CLOCKS];

/** In seconds. */
const MOST_PATIENT = 64;

/** The figures of a mode, and when they change by themselves. */
export interface WarHeader extends HeaderFields {
  /** In milliseconds since 1970. */
  due: Partial<Record<Clock, number>>;
  /** How often in a row the server said that it's about to happen. */
  overdue: Partial<Record<Clock, number>>;
}

/** The record before any answer. Only its patience outlives the one before. */
export const newHeader = ({ overdue = {} }: Partial<WarHeader> = {}): WarHeader => ({ due: {}, overdue });

/**
 * The record after an answer, which may tell all or a part. A clock keeps its moment until a new figure sets it. What
 * is due in 0 seconds is asked for again, ever more seldom.
 */
export function takeHeader(
  { fields }: Pick<AnyWarMode, 'fields'>,
  answer: HeaderFields,
  now: number,
  before: WarHeader,
): WarHeader {
  const news: HeaderFields = Object.fromEntries(
    fields.filter((name) => answer[name] !== undefined).map((name) => [name, answer[name]]),
  );
  const due = { ...before.due };
  const overdue = { ...before.overdue };
  for (const [name, clock] of Object.entries(CLOCKS) as [keyof typeof CLOCKS, Clock][]) {
    if (news[name] === undefined) continue;
    // One is a moment, the others say how long it takes. Without a moment nobody is out.
    const told = integer(news[name]) ?? 0;
    if (name === 'r_ts' && told === 0) {
      due[clock] = undefined;
      continue;
    }
    const seconds = name === 'r_ts' ? told - Math.floor(now / 1000) : told;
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
