import { stepPastRefusal } from '../../app/controller/contexts';
import type { ActionPath, AnswerTo } from '../../contract';
import type { RequestOptions } from '../../framework/types';
import { framework } from '../../plugins/framework';
import { notDenied, type Outcome, readOutcome, serverError } from '../../ui/outcome';
import { toast } from '../../ui/toast';

/** In the server's own words, where it has any. */
export const sayRefusal = (refused: Outcome): void => toast.outcome(refused, serverError());

/** Asks for what the player may have lost the right to see meanwhile. Undefined when nothing came; they know why. */
export async function askFor<Path extends ActionPath>(
  path: Path,
  options: RequestOptions,
): Promise<Exclude<AnswerTo<Path>, { txn: false }> | undefined> {
  const reply = await framework.ask(path, options);
  if (reply.state !== 'answered') return undefined;
  const outcome = readOutcome(reply.answer, 'txn', notDenied);
  if (outcome.success) return reply.answer as Exclude<AnswerTo<Path>, { txn: false }>;
  sayRefusal(outcome);
  stepPastRefusal();
  return undefined;
}
