import type { Page } from '@playwright/test';
import { newcomer, start, startAtHome } from '../tests/roads';

type Road = (page: Page) => Promise<unknown>;

const home =
  (...taps: string[]): Road =>
  async (page) => {
    await startAtHome(page);
    for (const tap of taps) await page.locator(tap).click();
  };

/** How it's played comes up by itself. */
const minigame = (place: number, ...taps: string[]): Road =>
  home('#bb_home_minigame', `.play-action >> nth=${place}`, '.modal_close_button', ...taps);

const more = (entry: string): Road => home('#nav_more', entry);

const card =
  (layer: 'inline_card' | 'card', kind: string, data?: unknown): Road =>
  async (page) => {
    await startAtHome(page);
    await page.evaluate(([layer, kind, data]) => _framework!.getPersistentView(layer).render(kind, data), [
      layer,
      kind,
      data,
    ] as const);
  };

/** What a hand at the desk does. */
const bringAbout = (page: Page, deed: string) =>
  page.request.post('/sandbox/deeds', { params: { do: deed } });

const CONTINUE = '#bb_item_purchase_response_close';

/** What the last war has brought may lift the player to a new level, whose card comes by itself. */
const passNewLevel = (page: Page) =>
  page.addLocatorHandler(page.locator('#upgrade_skills_button'), async (upgrade) => {
    await upgrade.click();
    await page.locator('#close_skill_allocator').click();
  });

/** Under a mask, in an arena that has begun. */
const arena =
  (...taps: string[]): Road =>
  async (page) => {
    await home('#bb_home_battle_arena', '#battle_arena_join_now_button', '.ba_join_char >> nth=4')(page);
    await page.locator('#arena_nickname').fill('Castle');
    await page.locator('#battle_arena_join_button').click();
    await page.getByRole('button', { name: 'Ok, got it' }).click();
    await passNewLevel(page);
    await page.locator(CONTINUE).click();
    for (let hour = 0; hour < 2; hour += 1) await bringAbout(page, 'An hour later');
    await page.evaluate(() => DrovekMobile.openScreen('battle_arena_view'));
    for (const tap of ['.bb_fw_attack_target >> nth=0', ...taps]) await page.locator(tap).click();
  };

const beforeTheDoor =
  (...taps: string[]): Road =>
  async (page) => {
    await page.goto('/');
    await page.locator('#login_content').waitFor();
    for (const tap of taps) await page.locator(tap).click();
  };

/** Into a match of the battle royale, once it has begun. */
const match =
  (...taps: string[]): Road =>
  async (page) => {
    await home('#bb_home_battle_royale', '#br_join_lobby')(page);
    await page.locator('#br_join_lobby').waitFor({ state: 'detached' });
    await bringAbout(page, 'Royale: start now');
    await page.locator('#battle_royale_game').waitFor();
    await page.locator('#br_start_timer_overlay').waitFor({ state: 'hidden' });
    for (const tap of taps) await page.locator(tap).click();
  };

const openWar = (page: Page) => page.evaluate(() => DrovekMobile.openScreen('faction_wars_view'));

/** The veteran's faction, in the first hours of its war. */
const factionWar =
  (...taps: string[]): Road =>
  async (page) => {
    await startAtHome(page);
    await bringAbout(page, 'Faction war: start soon');
    await bringAbout(page, 'An hour later');
    await openWar(page);
    await passNewLevel(page);
    const joining = ['.war-join', '.war-guide .card-foot button', CONTINUE];
    for (const tap of [...joining, ...taps]) await page.locator(tap).click();
  };

const character: Road = async (page) => {
  await start(page, newcomer);
  await page.getByRole('button', { name: 'Firebrand' }).waitFor();
};

/** Every screen and the road to it. */
export const screens: Record<string, Road> = {
  login: beforeTheDoor(),
  login_form: beforeTheDoor('#tp_login'),
  forgotten_password: beforeTheDoor('#tp_login', '#forgot_password_link'),
  character,
  host: async (page) => {
    await character(page);
    await page.getByRole('button', { name: 'Firebrand' }).click();
    await page.getByRole('button', { name: 'Continue' }).click();
  },
  home: home(),
  home_end: async (page) => {
    await startAtHome(page);
    await page.evaluate(() => document.getElementById('page_wrapper')!.scrollTo(0, 1e5));
  },
  outbreaks: home('#bb_home_quests'),
  outbreak: home('#bb_home_quests', '.quest-action >> nth=0'),
  missing_items: home('#bb_home_quests', '.quest-buy-items >> nth=0'),
  new_level: card('inline_card', 'lvl_up', { skl_pts: 5, ofr_pts: 2 }),
  fights: home('#home_battles_wrapper'),
  fight: home('#home_battles_wrapper', '.attack-user-action >> nth=0'),
  news: home('#nav_news'),
  history: home('#nav_news', '#news_activity_tab'),
  history_entry: home('#nav_news', '#news_activity_tab', '.activity-row >> nth=0'),
  posts: home('#nav_news', '#news_news_tab'),
  boards: more('#menu_leaderboard'),
  profile: home('.header-picture'),
  other_profile: home('#home_battles_wrapper', '.view-profile-action >> nth=0'),
  achievements: home('.bb_daily_reward_icon', '#goals_achievements'),
  squad: home('#bb_home_invite'),
  squad_hired: home('#bb_home_invite', '[data-tab=hired]'),
  squad_top: home('#bb_home_invite', '[data-tab=captains]'),
  hitlist: home('#bb_home_hitlist'),
  rivals: home('#bb_home_rival'),
  shop: home('#nav_shop'),
  crates: home('#nav_shop', '.show-crates'),
  crate: home('#nav_shop', '.show-crates', '.buy-crate >> nth=1'),
  loyalty: home('#nav_shop', '.show-loyalty'),
  loot: home('#nav_shop', '.show-loot'),
  missions: home('#nav_shop', '.show-loot', '.show-daily-goals'),
  properties: home('#bb_home_land'),
  property_upgrade: home('#bb_home_land', '.land-upgrade-cost >> nth=0'),
  inventory: home('#bb_home_inventory'),
  item: home('#bb_home_inventory', '.item-info >> nth=2'),
  arming: home('.header-picture', '#bb_profile_arming'),
  weapons: home('.header-picture', '#bb_profile_arming', '.bb_show_weapons'),
  bank: more('#menu_bank'),
  refill: home('#bb_header_energy'),
  faction: home('#bb_home_guild'),
  faction_war: home('#bb_home_guild', '#faction_war_status_button'),
  faction_info: home('#bb_home_guild', '#faction_info_button'),
  faction_members: home('#bb_home_guild', '#faction_info_button', '.bb_faction_members'),
  faction_board: home('#bb_home_guild', '#faction_info_button', '.bb_faction_activity'),
  faction_war_lobby: async (page) => {
    await startAtHome(page);
    await openWar(page);
  },
  faction_war_lock: async (page) => {
    await startAtHome(page);
    await openWar(page);
    await page.locator('#bb_faction_war_feed').click();
  },
  faction_war_list: factionWar(),
  faction_war_attack: factionWar('#bb_faction_war_attack'),
  faction_war_fight: factionWar('.bb_fw_attack_target >> nth=0'),
  faction_war_heal: factionWar('.war-heal'),
  faction_war_tokens: factionWar('#wars_header_token button'),
  faction_war_stats: factionWar('#faction_war_faction'),
  faction_war_members: factionWar('#faction_war_faction', '[data-section=members]'),
  faction_war_other: factionWar('.bb_fw_view_profile >> nth=0'),
  faction_war_feed: factionWar('.bb_fw_attack_target >> nth=0', '#fw_back_to_list', '#bb_faction_war_feed'),
  faction_war_board: factionWar('#bb_faction_war_feed_leader'),
  faction_war_help: factionWar('#faction_war_help'),
  faction_war_rewards: factionWar('#faction_war_help', '[data-section=rewards]'),
  faction_form: home(
    '#bb_home_guild',
    '#faction_info_button',
    '.bb_faction_settings',
    '.bb_faction_edit_link',
  ),
  factions: async (page) => {
    await startAtHome(page);
    await page.evaluate(() => DrovekMobile.openScreen('faction_list_view'));
  },
  gifts: home('#bb_home_gifts'),
  gifts_to_share: home('#bb_home_gifts', '[data-tab=share]'),
  gift_allies: home('#bb_home_gifts', '[data-tab=share]', '.gift >> nth=0', '.ally-pick >> nth=1'),
  wishlist: home('#bb_home_gifts', '[data-tab=wishlist]'),
  boosts: home('#bb_home_boosts'),
  boost_allies: home('#bb_home_boosts', '.boost-choose >> nth=0', '.ally-pick >> nth=0'),
  boosts_to_use: home('#bb_home_boosts', '.boost-tab[data-tab=use]'),
  alerts: home('#header_alerts'),
  bosses: home('#bb_home_bosses'),
  raid_keys: home('#bb_home_bosses', '.bb_view_requirements >> nth=0'),
  raid_leaderboard: home('#bb_home_bosses', '#leaderboard_title', '.bb_raid_lb >> nth=0'),
  raid_pass: home('#bb_home_bosses', '.pass-button >> nth=0'),
  raid_shop: home('#bb_home_bosses', '.raid-shop-banner'),
  boss: home('#bb_home_bosses', '.bb_start_boss >> nth=0', '.chooser-done', '#bb_boss_attack'),
  boss_activity: home('#bb_home_bosses', '.bb_start_boss >> nth=0', '.chooser-done', '#bb_boss_activity'),
  boss_leaders: home('#bb_home_bosses', '.bb_start_boss >> nth=0', '.chooser-done', '#bb_boss_leader'),
  boss_share: home('#bb_home_bosses', '.bb_start_boss >> nth=0', '.chooser-done', '#bb_boss_share'),
  royale: home('#bb_home_battle_royale'),
  royale_payouts: home('#bb_home_battle_royale', '#br_view_rewards'),
  royale_leaders: home('#bb_home_battle_royale', '#br_view_leaderboard'),
  royale_rules: home('#bb_home_battle_royale', '#br_view_event_info'),
  royale_match: match('#br_game_attack', '#br_game_attack', '#br_game_attack'),
  royale_medkits: match('#br_game_medkit_buy'),
  royale_run: match('#br_game_runaway', '#br_game_init_runaway'),
  royale_result: async (page) => {
    await match()(page);
    await bringAbout(page, 'Royale: end now');
    await page.locator('.br-gameover-content').waitFor();
  },
  quick_menu: home('#app_title'),
  more: home('#nav_more'),
  arena_lobby: home('#bb_home_battle_arena'),
  arena_join: home('#bb_home_battle_arena', '#battle_arena_join_now_button'),
  arena_help: home('#bb_home_battle_arena', '#battle_arena_help', '.bb_wars_modal_subsection >> nth=0'),
  arena_board: home('#bb_home_battle_arena', '#bb_battle_arena_variable_bttn', '.war-last-board'),
  arena_fight: arena(),
  arena: arena('#fw_back_to_list'),
  arena_attack: arena('#fw_swap_attack'),
  arena_profile: arena('.bb_view_own_profile'),
  arena_stance: arena('#fw_back_to_list', '#bb_battle_arena_variable_bttn'),
  minigames: home('#bb_home_minigame'),
  minigame_help: home('#bb_home_minigame', '.play-action >> nth=0'),
  calendar: minigame(0),
  calendar_door: minigame(0, '#target_area_6'),
  minigame_shop: minigame(0, '#bb_minigame_store'),
  minigame_friends: minigame(0, '#minigame_share'),
  card_game: minigame(1, '#highroller_deal_card_button', '#highroller_high_card_button'),
  card_game_reset: minigame(1, '#highroller_deal_card_button', '#minigame_time'),
  shooting_range: minigame(2, '.minigame-start-button-action', '#target-area'),
  goals: home('.bb_daily_reward_icon'),
  daily_reward: home('.bb_daily_reward_icon', '#daily_reward_goal'),
  season: home('.bb_daily_reward_icon', '.bb_faction_season', '.bb_toggle_season_details'),
  gamer_points: home('.bb_daily_reward_icon', '#gp_goal'),
  accounts: more('#menu_server'),
  support: more('#menu_support'),
  help: more('#menu_help'),
  settings: more('#menu_settings'),
  more_games: more('#menu_cross_platform'),
  survey: home('#header_warning'),
  chat: home('#chat_footer_contents'),
  chat_groups: home('#chat_footer_contents', '#groups'),
  chat_group: home('#chat_footer_contents', '#groups', '.group-join >> nth=0'),
  chat_colors: home('#chat_footer_contents', '#shop'),
  messages: home('#chat_footer_contents', '#messages'),
  message_talk: home('#chat_footer_contents', '#messages', '.bb-message-reply >> nth=0'),
  public_talk: home(
    '#chat_footer_contents',
    '#messages',
    '#message_view_public',
    '.bb-message-reply >> nth=0',
  ),
  out_of_energy: card('inline_card', 'no_energy'),
  message: card('inline_card', 'modal', 'Your gift is on its way to Brick.'),
  exit: card('card', 'confirm_app_exit'),
  server_error: card('card', 'connection_404'),
  new_version: card('card', 'update', {
    target: { major: 3, minor: 18 },
    can_close: true,
    desc: 'A new version of Morvaine is ready.',
    update_bullets: [{ update_details: 'New bosses' }, { update_details: 'Faster fights' }],
  }),
};
