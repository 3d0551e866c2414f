import type { Invites } from '../../../contract/squad';
import type { Count } from '../../../contract/values';
import { listOf } from '../../../plugins/given';
import { integer, percentOf } from '../../../ui/numbers';

/** A part of the squad, and how full it is. */
export function tally(count: unknown, shown: Count | undefined, max: number) {
  const members = integer(count);
  if (members === undefined) return undefined;
  return {
    count: members,
    max: shown ?? max,
    percent: Math.min(100, percentOf(members, max)),
    full: members >= max,
  };
}

interface Circumstances {
  /** The limit that an earlier answer told. */
  max: number;
  /** The player has invited as many as a day allows. */
  spent: boolean;
}

/** Whom the player can invite, or the text that says why nobody is left. */
export function invitesPage(answer: Invites, { max, spent }: Circumstances) {
  const { targets, generals } = answer;
  const friends = tally(answer.friend_count, answer.friend_max, max);
  const people = spent || targets === 'general_limit' ? [] : listOf(targets);
  const nobody = friends?.full ? ('friends_full' as const) : people.length === 0 && ('no_targets' as const);
  return {
    clan_count: answer.clan_count === undefined ? '' : `: ${answer.clan_count}`,
    hired: tally(answer.hired_count, answer.hired_max, max),
    friends,
    generals: listOf(generals),
    suggests: targets !== 'general_limit',
    people: nobody ? [] : people,
    nobody,
  };
}
