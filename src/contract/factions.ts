export type FactionsActions = Record<never, never>;
