import { framework } from '../plugins/framework';
import { QorLanguage } from '../plugins/qor_language';
import { toast } from './toast';

export const sayUnreadable = (): void => toast.failure(QorLanguage.fetch('card.parse_response_error_copy_1'));

/** What was to be drawn has been taken away again: the player hears why, and so do the game's makers. */
export function reportUnreadable(what: string, error: unknown): void {
  framework.err(`DrovekMobile :: Unable to draw ${what}`, error);
  sayUnreadable();
}
