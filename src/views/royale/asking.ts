import type { ActionPath, AnswerTo } from '../../contract';
import type { AskOptions } from '../../framework/types';
import { waitAfter } from '../../page/backoff';
import { framework } from '../../plugins/framework';
import { QUIETLY } from '../../ui/action';

const LONGEST_PAUSE = 8_000;

interface Patience<Found> extends AskOptions {
  /** Whether the answer tells what is wanted. */
  isReady?(answer: Found): boolean;
}

/**
 * Asks until the server has answered, at growing distances, and at once when the phone wakes up or is online again.
 * Nothing covers the match meanwhile. Undefined when nobody wants the answer any more.
 */
export async function askUntilAnswered<Path extends ActionPath>(
  path: Path,
  isWanted: () => boolean,
  { isReady = () => true, ...options }: Patience<AnswerTo<Path>> = {},
): Promise<AnswerTo<Path> | undefined> {
  for (let failures = 0; isWanted(); failures++) {
    const reply = await framework.ask(path, { ...options, ...QUIETLY });
    if (!isWanted()) return undefined;
    if (reply.state === 'answered' && isReady(reply.answer)) {
      return reply.answer;
    }
    await pause(Math.min(waitAfter(failures), LONGEST_PAUSE));
  }
  return undefined;
}

/** Ends early when things have changed for the better. */
export function pause(milliseconds: number): Promise<void> {
  return new Promise((resolve) => {
    const end = () => {
      clearTimeout(timer);
      removeEventListener('online', end);
      document.removeEventListener('resume', end);
      resolve();
    };
    const timer = setTimeout(end, milliseconds);
    addEventListener('online', end);
    document.addEventListener('resume', end);
  });
}
