import { QorLanguage } from '../../../plugins/qor_language';

/** What the cards of rewards say, by its name. */
export const word = (key: string): string => QorLanguage.fetch(`rewards.${key}`);
