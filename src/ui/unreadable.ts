import { framework } from '../plugins/framework';
import { QorLanguage } from '../plugins/qor_language';
import { showCard } from './cards';
import { pageNow } from './page';
import { toast } from './toast';

/**
 * The tutorial leads one way only, and an empty page leads nowhere: what didn't come there needs a card that brings it
 * anew.
 */
export function sayUnreadable(): void {
  const user = framework.fetchObject('user');
  if (user && user.get('is_valid') === true && (user.isInFtue() || !pageNow())) showCard('connection_parse');
  else toast.failure(QorLanguage.fetch('card.parse_response_error_copy_1'));
}

/** What was to be drawn has been taken away again: the player hears why, and so do the game's makers. */
export function reportUnreadable(what: string, error: unknown): void {
  framework.err(`DrovekMobile :: Unable to draw ${what}`, error);
  sayUnreadable();
}
