const reminder = (id: number, interval: number, message: string, tracked: string) => ({
  id,
  /** Seconds from scheduling to delivery. */
  interval,
  message,
  data: { redirect: `home?t_1=local&t_2=${tracked}` },
});

const dailyReward = "Don't miss your FREE daily reward!";

/** The game's configuration names all of these, but nothing in the app reads them. */
export const unread = {
  mg_enabled: true,
  hide_fb_for_tp_users: true,
  desktop_game_slug: 'morvaine',
  show_hired: false,
  do_ticker: true,
  beta_enabled: false,
  url_scheme_suffix: 'morvaineapp',

  local_notifications: {
    choose_character: reminder(0, 900, 'Choose your Morvaine and prepare for jobs!', 'choose_character'),
    do_adventure: reminder(1, 900, 'Use your Energy in outbreaks for XP and Cash!', 'do_adventure'),
    do_battle: reminder(2, 900, 'Use your Stamina in fights for XP and Cash!', 'do_battle'),
    buy_land: reminder(3, 900, 'Buy properties to increase your hourly income!', 'buy_land'),
    day_1_visit: reminder(4, 82800, dailyReward, 'day_1'),
    day_7_visit: reminder(5, 601200, dailyReward, 'day_7'),
    day_28_visit: reminder(6, 2415600, dailyReward, 'day_28'),
  },
  local_notification_reengagement_messages: [
    'Your Energy is full. Do Jobs to level up!',
    'Your Stamina is full. Fight Morvaines and Bosses to level up!',
    'You have Skill Points! Use them to make your morvaine stronger.',
  ],
};
