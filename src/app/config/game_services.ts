const leaderboards = {
  dev: { fb: { level: 'mv_dev_fb_level_leaderboard' }, tp: { level: 'mv_dev_tp_level_leaderboard' } },
  prod: { fb: { level: 'mv_fb_level_leaderboard' }, tp: { level: 'mv_tp_level_leaderboard' } },
};

const levels = (stem: string) => ({
  level_1: `${stem}_level_1`,
  level_25: `${stem}_level_25`,
  level_50: `${stem}_level_50`,
  level_100: `${stem}_level_100`,
});

const achievements = {
  dev: { fb: { level_1: 'mv_dev_fb_level_1' }, tp: { level_1: 'mv_dev_tp_level_1' } },
  prod: { fb: levels('mv_fb'), tp: levels('mv_tp') },
};

/** Ids of the platforms' game services by target, environment and sign-in network. */
export const gameServices = {
  leaderboard_ids: { ios: leaderboards, android: leaderboards },
  achievement_ids: { ios: achievements, android: achievements },
};
