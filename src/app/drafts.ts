import { keptFor } from './kept';

/** Words that were written and not sent, by whom they are for. A phone may end the app while nobody looks. */
export const drafts = keptFor<string>('drafts', 86_400);
