import { LeaderboardView } from './leaderboard_view';

export const boardClasses = { LeaderboardView };
export const boardViews = { leaderboard_view: 'LeaderboardView' } as const;
