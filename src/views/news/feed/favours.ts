import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { isRecord } from '../../../plugins/record';
import type { Favour } from '../../../ui/favour_result';
import { type Outcome, trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import type { FeedEntry } from './feed';

interface FavourRequest {
  kind: Favour;
  /** Names the request in reports. */
  name: string;
  path: string;
  data?: { target_ids: unknown[] };
}

type Args = [first: string, second: string, third: string];

const requests: Record<string, (entry: FeedEntry, args: Args) => FavourRequest> = {
  boost: ({ u_id = '' }) => ({
    kind: 'attack_boost',
    name: 'acceptBoost',
    path: path('use_boost/attack', u_id),
  }),
  'request-boost': ({ u_id, act }) => {
    const type = framework.config<number>(
      act?.key === 'stamina' ? 'boosts.stamina_type' : 'boosts.energy_type',
    );
    return {
      kind: 'boost',
      name: 'sendBoost',
      path: path('send_boosts', type || ''),
      data: { target_ids: [u_id] },
    };
  },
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
  const [, first = '', second = '', third = ''] = String(id).split('_');
  return [first, second, third];
}

/** The request of an entry that one tap answers. Undefined where the tap leads somewhere instead. */
export const favourFor = (entry: FeedEntry): FavourRequest | undefined =>
  requests[entry.type ?? '']?.(entry, argumentsOf(entry));

/**
 * How a favour went. The flag and the words stand in `response` or in the answer itself, as `txn` and `msg` or as
 * `result` and `value`. A boost tells in `sent` why somebody couldn't take it.
 */
export function readFavour(answer: unknown, entry: FeedEntry = {}): Outcome {
  if (!isRecord(answer)) return { success: false, message: '' };
  const record = isRecord(answer.response) ? answer.response : answer;
  const { txn = answer.result, msg = answer.value } = record;
  const success = trueLike(txn ?? true);
  const reason = isRecord(answer.sent) && Object.values(answer.sent).at(-1);
  const boosted =
    entry.type === 'request-boost' && entry.act?.key && QorLanguage.fetch(`social.${entry.act.key}_sent`);
  const message = success ? boosted || msg : reason || msg;
  return { success, message: String(message ?? ''), record };
}
