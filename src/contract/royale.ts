export type RoyaleActions = Record<never, never>;
