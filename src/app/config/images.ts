import deployment from './deployment.json' with { type: 'json' };
import { imageKeys } from './image_keys';
import { pictureServers } from './picture_servers';

/** A `level_high` of 0 sets no upper bound. */
const everyLevel = { level_low: 1, level_high: 0 };

export const images = {
  picture_servers: pictureServers(deployment),

  config_images: imageKeys,
  config_prefetch_images: {
    mobile_login_bg: imageKeys.mobile_login_bg,
    character_1: 'avatar_profile_1.png',
    character_2: 'avatar_profile_2.png',
    character_3: 'avatar_profile_3.png',
    character_4: 'avatar_profile_4.png',
    character_5: 'avatar_profile_5.png',
    character_6: 'avatar_profile_6.png',
  },

  user_img: 'no_photo_facebook.gif',
  clan_no_profile: 'no_photo_facebook.gif',
  cash_icon: 'money_pack.png',
  raid_power_attack_image: 'barrage_attack.png',
  credit_image: `${deployment.content_server}morvaine/un_coin_200x200.png`,
  key_image: `${deployment.content_server}ostrel/key_icon_big.png`,
  no_character_image: `${deployment.content_server}ostrel/character0.png`,

  home_banner_images: [{ class_id: 'home_limiteds_banner', ...everyLevel, order: 10 }],
  home_banner_games: [
    { class_id: 'game_banner_ostrel', g_id: 3, ...everyLevel, order: 10 },
    { class_id: 'game_banner_brannik', g_id: 1, ...everyLevel, order: 10 },
    { class_id: 'game_banner_quorra', g_id: 2, ...everyLevel, order: 10 },
  ],
  shop_banner_images: [{ class_id: 'crate-banner', ...everyLevel, order: 5 }],
  banner_restrictions: { shop: ['home_arena_banner', 'home_faction_wars'] },

  /** The artwork's own pixels, by which screens scale it. */
  image_sizes_settings: {
    char_images: { width: 730, height: 765 },
    bg_center: { width: 805, height: 1136, abs_height: 875 },
    bg_left: { width: 640, height: 1136, abs_width: 395, abs_height: 875 },
    bg_right: { width: 640, height: 1136, abs_width: 395, abs_height: 875 },
    bg_win_lose: { width: 756, height: 999 },
    gradient: { width: 640, height: 221 },
  },

  drovek_settings: { flip_fight_images: false, small_user_images: false, small_fight_images: false },
  profile_settings: { male: 'bg-profile-container-image', female: 'bg-profile-container-image-1' },
  battle_settings: {
    user_flip: [
      'mobile_char_1.png',
      'mobile_char_4.png',
      'mobile_char_7.png',
      'mobile_char_7_tribal.png',
      'mobile_char_8.png',
      'mobile_char_8_steam.png',
      'mobile_char_9.png',
      'mobile_char_9_elemental.png',
      'mobile_char_12.png',
      'mobile_char_12_gothic.png',
      'mobile_char_13.png',
      'mobile_char_14.png',
      'mobile_char_17.png',
      'mobile_char_18.png',
      'mobile_char_19.png',
      'mobile_char_21.png',
      'mobile_char_22.png',
      'mobile_char_24.png',
    ],
    target_flip: [
      'mobile_char_2.png',
      'mobile_char_5.png',
      'mobile_char_10.png',
      'mobile_char_10_cyber.png',
      'mobile_char_11.png',
      'mobile_char_11_oldwest.png',
      'mobile_char_15.png',
      'mobile_char_16.png',
      'mobile_char_20.png',
    ],
  },
};
