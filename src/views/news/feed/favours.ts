import { boostsSent, boostType, boostUsed } from '../../../app/allies/boosts';
import type { ActionPath } from '../../../contract';
import { QorLanguage } from '../../../plugins/qor_language';
import type { AnyRecord } from '../../../plugins/record';
import type { Favour } from '../../../ui/favour_result';
import { notDenied, type Outcome, readResponse } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import type { FeedEntry } from './feed';

interface FavourRequest {
  kind: Favour;
  /** Names the request in reports. */
  name: string;
  path: ActionPath<Helping>;
  data?: { target_ids: unknown[] };
}

/** What helps with one tap. */
type Helping =
  | 'use_boost'
  | 'send_boosts'
  | 'send_single_gift'
  | 'do_quest_help'
  | 'do_punch_help'
  | 'do_minigame_help'
  | 'do_contract_help';

type Args = [first: string, second: string, third: string];

const requests: Record<string, (entry: FeedEntry, args: Args) => FavourRequest> = {
  boost: ({ u_id = '' }) => ({
    kind: 'attack_boost',
    name: 'acceptBoost',
    path: path('use_boost', 'attack', u_id),
  }),
  'request-boost': ({ u_id, act }) => ({
    kind: 'boost',
    name: 'sendBoost',
    path: path('send_boosts', boostType(act?.key === 'stamina' ? 'stamina' : 'energy')),
    data: { target_ids: [u_id] },
  }),
  'gift-send': (_entry, [gift, to]) => ({
    kind: 'gift',
    name: 'sendGift',
    path: path('send_single_gift', gift, to),
  }),
  'quest-help': (_entry, [player, quest]) => ({
    kind: 'quest',
    name: 'questHelp',
    path: path('do_quest_help', player, quest, 1),
  }),
  'punch-help': (_entry, [first, second]) => ({
    kind: 'punch',
    name: 'punchHelp',
    path: path('do_punch_help', first, second),
  }),
  'minigame-help': (_entry, args) => ({
    kind: 'minigame',
    name: 'minigameHelp',
    path: path('do_minigame_help', ...args),
  }),
  'contract-help': (_entry, [player]) => ({
    kind: 'contract',
    name: 'contractHelp',
    path: path('do_contract_help', player),
  }),
};

/** What the entry's id carries behind its tag. */
export function argumentsOf({ id = '' }: FeedEntry): Args {
  const [, first = '', second = '', third = ''] = id.split('_');
  return [first, second, third];
}

/** The request of an entry that one tap answers. Undefined where the tap leads somewhere instead. */
export const favourFor = (entry: FeedEntry): FavourRequest | undefined =>
  requests[entry.type ?? '']?.(entry, argumentsOf(entry));

/** How a favour went. A boost that was sent has words of its own. */
export function readFavour(answer: AnyRecord, { type, act }: FeedEntry = {}): Outcome {
  if (type === 'boost') return boostUsed(answer, notDenied);
  if (type !== 'request-boost') return readResponse(answer, 'txn', notDenied);
  const sent = boostsSent(answer, notDenied);
  return sent.success && act?.key ? { ...sent, message: QorLanguage.fetch(`social.${act.key}_sent`) } : sent;
}
