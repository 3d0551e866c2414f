export type EarningsActions = Record<never, never>;
