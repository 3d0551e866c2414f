import { integer, isNumeric } from '../../../ui/numbers';
import type { Count, HeaderFields } from './answers';
import type { HeaderBox, WarMode } from './mode';

/** What will happen by itself: the war's next part, a point of stamina, a token. */
const CLOCKS = { time: 'war', st_curr: 'stamina', token_ts: 'token' } as const;
export type Clock = (typeof CLOCKS)[keyof typeof CLOCKS];

/** The figures of a mode, and when they change by themselves, in milliseconds since 1970. */
export interface WarHeader extends HeaderFields {
  due: Partial<Record<Clock, number>>;
}

/**
 * The record after an answer: a whole one makes it new, a part renews what it names. A clock keeps its moment until a
 * new figure sets it.
 */
export function takeHeader(
  { fields }: Pick<WarMode, 'fields'>,
  answer: HeaderFields,
  now: number,
  before?: WarHeader,
): WarHeader {
  const news: HeaderFields = Object.fromEntries(
    fields.filter((name) => answer[name] !== undefined).map((name) => [name, answer[name]]),
  );
  const due = { ...before?.due };
  for (const [name, clock] of Object.entries(CLOCKS) as [keyof typeof CLOCKS, Clock][]) {
    if (news[name] === undefined) continue;
    const seconds = integer(news[name]) ?? 0;
    due[clock] = seconds > 0 ? now + seconds * 1000 : undefined;
  }
  return { ...before, ...news, due };
}

export interface Change {
  box: HeaderBox;
  gained: boolean;
  amount: number;
}

const figure = (value?: Count | unknown): number | undefined => {
  const plain = String(value ?? '').replaceAll(',', '');
  return isNumeric(plain) ? Number(plain) : undefined;
};

/** What has become more or less, for the boxes to flash. */
export function changesOf(
  { counted }: Pick<WarMode, 'counted'>,
  before: HeaderFields,
  after: HeaderFields,
): Change[] {
  return (Object.entries(counted) as [keyof HeaderFields, HeaderBox][]).flatMap(([name, box]) => {
    const [old, fresh] = [figure(before[name]), figure(after[name])];
    const difference = old === undefined || fresh === undefined ? 0 : fresh - old;
    return difference === 0 ? [] : [{ box, gained: difference > 0, amount: Math.abs(difference) }];
  });
}
