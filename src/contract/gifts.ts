export type GiftsActions = Record<never, never>;
