import { formatTime } from '../../../app/controller/format';
import { playerField } from '../../../app/loaded_player';
import type { Letter, LetterKind } from '../../../contract/chat';
import type { Moment } from '../../../contract/values';
import { framework } from '../../../plugins/framework';
import { isRecord } from '../../../plugins/record';
import { type CannedGroup, cannedText } from './canned';
import type { Listed, Seen } from './letter';

const record = <T>(key: string): T => {
  const kept = framework.getObject(key);
  return (isRecord(kept) ? kept : {}) as T;
};

/** Which messages were read on this device. */
export const seenLetters = (kind: LetterKind): Seen => record(`${kind}_msg_history`);

export function keepSeen(kind: LetterKind, seen: Seen, ts?: Moment): void {
  framework.writeObject(`${kind}_msg_history`, seen);
  framework.writeString(`last_viewed_${kind}`, String(ts ?? ''));
}

const WAITING = 'public_msgs';

/** The server lists a public message only once it has an answer. Until then it's kept here, one for each player. */
type Waiting = Record<string, Letter & { tu_id: string | number; msg: string; public: true }>;

export function keepWaiting(letter: Waiting[string]): void {
  framework.writeObject(WAITING, { ...record<Waiting>(WAITING), [letter.tu_id]: letter });
}

export function dropWaiting(player: string): void {
  const { [player]: dropped, ...others } = record<Waiting>(WAITING);
  if (dropped) framework.writeObject(WAITING, others);
}

/** The public list with the player's own messages that wait for an answer, the newest first. */
export function withWaiting(letters: Letter[], table: CannedGroup[]): Listed[] {
  const me = String(playerField('u_id'));
  const answered = new Set(letters.map(({ fu_id }) => String(fu_id)));
  const waiting = Object.entries(record<Waiting>(WAITING))
    .filter(([to, { fu_id }]) => !answered.has(to) && String(fu_id) === me)
    .map(([, letter]) => ({
      ...letter,
      msg: cannedText(table, letter.msg),
      ts: formatTime(letter.raw_ts ?? 0),
      is_local: true,
    }));
  if (waiting.length === 0) return letters;
  return [...letters, ...waiting].sort((a, b) => Number(a.raw_ts) - Number(b.raw_ts)).reverse();
}
