import { QorLanguage, type TextOf } from '../../../plugins/qor_language';

/** What the cards of rewards say, by its name. */
export const word = (key: TextOf<'rewards'>): string => QorLanguage.fetch(`rewards.${key}`);
