import { QorLanguage } from '../../../plugins/qor_language';
import { plainText } from '../../../ui/markup';
import { notDenied, readResponse } from '../../../ui/outcome';
import { toast } from '../../../ui/toast';

/** The server refuses by leaving out what was asked for. What was shown stays, and the player hears why. */
export function sayWhy(answer: unknown): void {
  const { message } = readResponse(answer, 'txn', notDenied);
  toast.failure(plainText(message) || QorLanguage.fetch('header.hs_server_error'));
}
