export type WarsActions = Record<never, never>;
