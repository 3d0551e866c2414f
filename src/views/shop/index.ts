import { eventCards } from './refill/event_cards';
import { refillCards } from './refill/refill_cards';

/** Inline cards that offer and sell. */
export const shopCards = { ...refillCards, ...eventCards };
