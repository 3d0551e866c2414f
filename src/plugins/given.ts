import type { List, Maybe } from '../contract/values';
import { isRecord } from './record';

/** The record, or undefined where there is none. */
export const some = <Thing extends object>(thing: Maybe<Thing> | undefined): Thing | undefined =>
  isRecord(thing) ? (thing as Thing) : undefined;

/** Always a list, in the server's order. */
export function listOf<Thing>(list: List<Thing> | undefined): Thing[] {
  if (Array.isArray(list)) return list;
  return isRecord(list) ? Object.values(list) : [];
}

/** What an answer has told, for a record that is known already: `{ ...known, ...told(changes) }`. */
export const told = <Changes extends object>(changes: Maybe<Changes> | undefined): Partial<Changes> =>
  Object.fromEntries(
    Object.entries(some(changes) ?? {}).filter(([, value]) => value !== undefined),
  ) as Partial<Changes>;
