export type BossesActions = Record<never, never>;
