import { formatTime } from '../../../app/controller/format';
import type { ArenaMessage, WarMessage } from '../../../contract/wars';
import type { Words } from '../../../plugins/qor_language';
import { integer, nounFor } from '../../../ui/numbers';

/** An attack as the feed tells it. */
export function feedRow(message: WarMessage | ArenaMessage, texts: Words<'wars'> & { times_since?: string }) {
  const outgoing = integer(message.did_initiate) === 1;
  return {
    ...message,
    ts: formatTime(message.feed_ts),
    msg: texts[`faction_feed_msg_${message.result_id as 1 | 2 | 3 | 4}`],
    times: nounFor('count' in message && message.count, texts.times_since),
    look: outgoing ? 'gained' : 'lost',
    r_msg: texts[outgoing ? 'outgoing' : 'incoming'],
  };
}
