export type MinigamesActions = Record<never, never>;
