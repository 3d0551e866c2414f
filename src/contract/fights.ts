export type FightsActions = Record<never, never>;
