import { plainText } from './markup';
import { type Outcome, wordsFor } from './outcome';
import { findView } from './registered';

/** A short text near the top of the page that tells how an action went, whatever is open. */
export const toast = {
  success(text: string): void {
    findView('generic_response_view').successResponse(text);
  },
  failure(text: string): void {
    findView('generic_response_view').failureResponse(text);
  },
  /** In the server's own words, or in others where it sent none. */
  outcome({ success, message }: Outcome, otherwise = wordsFor(success)): void {
    toast[success ? 'success' : 'failure'](plainText(message) || otherwise);
  },
};
