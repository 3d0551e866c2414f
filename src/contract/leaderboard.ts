export type LeaderboardActions = Record<never, never>;
