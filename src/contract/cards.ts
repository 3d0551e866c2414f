export type CardsActions = Record<never, never>;
