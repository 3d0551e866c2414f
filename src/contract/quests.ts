export type QuestsActions = Record<never, never>;
