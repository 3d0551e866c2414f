export type AccountActions = Record<never, never>;
