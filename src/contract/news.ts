export type NewsActions = Record<never, never>;
