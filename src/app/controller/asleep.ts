import type { ActionPath, AnswerTo } from '../../contract';
import type { Reply, RequestOptions } from '../../framework/types';
import { framework } from '../../plugins/framework';
import { showCard } from '../../ui/cards';
import { byId } from '../../ui/dom';

/** The check every few seconds misses short gaps. A request that is made in one finds it here. */
let lost = false;

/** While asleep, requests wait or are dropped, and failures stay silent. */
export function isSleeping(): boolean {
  const connected = framework.isConnected();
  lost ||= !connected;
  return !framework.config('base_url') || !connected || globalThis.isAppBackgrounded;
}

/** Whether anybody has found the connection lost since this was asked last, for however short a moment. */
export function wasLost(): boolean {
  const found = lost;
  lost = false;
  return found;
}

/**
 * Asks for what leads into the game. A connection that is lost on the way only delays the answer, and no other
 * request keeps it back. It is dropped when someone else signs in meanwhile.
 */
export async function askPatiently<Path extends ActionPath>(
  path: Path,
  options?: RequestOptions,
): Promise<Reply<AnswerTo<Path>>> {
  const reply = await framework.ask(path, { ...options, ignore_lock: true, can_queue: true });
  if (reply.state !== 'failed') return reply;
  if (isSleeping()) return askPatiently(path, options);
  // An empty answer has brought no card, and without one the player has no way on.
  if (!byId('card_container')) showCard('connection_parse');
  return reply;
}
