import { isRecord } from '../../../plugins/record';
import { plainText } from '../../../ui/markup';
import { notDenied, type Outcome, readResponse, serverError } from '../../../ui/outcome';
import { toast } from '../../../ui/toast';

/** The server refuses by leaving out what was asked for. What was shown stays, and the player hears why. */
export function sayWhy(answer: unknown, otherwise = serverError()): void {
  const { message } = readResponse(answer, 'txn', notDenied);
  toast.failure(plainText(message) || otherwise);
}

/** For answers that are the whole list anew. A refusal may come with a list too, an empty one. */
export function readList(answer: unknown): Outcome {
  const outcome = readResponse(answer, 'txn', notDenied);
  return { ...outcome, success: outcome.success && isRecord(answer) && Array.isArray(answer.bosses) };
}
