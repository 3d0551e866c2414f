import { contextSettings } from './context_settings';
import deployment from './deployment.json' with { type: 'json' };
import { gameServices } from './game_services';
import { sounds } from './sounds';

/** Feature switches, timing, and what the standing parts of the page follow. */
export const services = {
  payment_settings: { enabled_platforms: { ios: true, android: true, 'amazon-fireos': true } },
  raids_enabled: true,
  loot_enabled: true,
  chat_shop_enabled: true,
  enable_apple_sign_in: true,
  ftue_story_board_enabled: false,
  tutorial_vids_enabled: false,
  app_icon: 'default',

  /** In seconds. Nothing reads the first two. */
  session_settings: { rating_prompt: 3, session_delay: 1800, reboot_interval: 18000 },
  screen_settings: {
    thresholds: { width: 320, height: 480 },
    small_screens: ['iPhone3,1', 'iPhone3,2', 'iPhone3,3', 'iPhone4,1'],
  },
  max_app_install_tries: 3,
  /** In seconds. */
  app_install_prompt_interval: 259200,
  default_game_settings: {
    audio: { music: true, snd_fx: true, snd_fx_volume: 0.5, music_volume: 0.5 },
  },

  server_settings: { facebook: 1, tessaroplay: 2 },
  chat_url_settings: {
    dev: { https: deployment.chat_server_dev },
    prod: { https: deployment.chat_server },
  },
  helpshift_categories: { Gameplay: 'Gameplay', Account: 'Account', Purchasing: 'Purchasing' },

  badge_settings: {
    /** In milliseconds. */
    poll_interval: 15000,
    /** Nothing reads it. */
    data_interval: 10000,
    targets: [
      { dom_el: '#header_alert_badge', tracks: 'alerts' },
      { dom_el: '#menu_alert_badge', tracks: 'alerts' },
      { dom_el: '#menu_message_badge', tracks: 'messages' },
      { dom_el: '#menu_faction_badge', tracks: 'faction' },
      { dom_el: '#footer_badge', tracks: 'footer_more' },
      { dom_el: '#footer_badge_news', tracks: 'news' },
    ],
  },

  header_settings: {
    game: {
      props: [
        'en',
        'en_max',
        'en_curr',
        'en_step',
        'st',
        'st_max',
        'st_curr',
        'st_step',
        'hp',
        'hp_max',
        'hp_curr',
        'hp_step',
        'lvl',
        'lvl_max',
        'lvl_prog',
        'lvl_xp',
        'offer_num',
        'credit_vault_bank',
      ],
      string_props: ['formatted_cash'],
      timers: ['en', 'st', 'hp'],
    },
  },

  context_settings: contextSettings,
  ...sounds,
  ...gameServices,
};
