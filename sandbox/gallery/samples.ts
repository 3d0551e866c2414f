/** A player in the middle of their career, as the templates' variables have them. */
export const player = {
  u_id: 41,
  src: '/cdn/portraits/7.png',
  gauges: [
    { gauge: 'hp', icon: 'icon-heart-plus', value: '86', max: '120', length: 6, percent: 71 },
    { gauge: 'en', icon: 'icon-electric', value: '14', max: '64', length: 5, percent: 21 },
    { gauge: 'st', icon: 'icon-fist', value: '3', max: '18', length: 4, percent: 16, low: true },
  ],
  cash: '$48.2K',
  offer: '135',
  lvl: 34,
  lvl_prog: 62,
  lvl_xp: '1,240',
  lvl_max: '2,000',
};

export const home = {
  guild_text: 'FACTIONS',
  bosses_count: '2',
  has_avail_bosses: true,
  raid_active: true,
  link_state: { fp_reward: 10 },
  location: {
    loc_name: 'Harbour District',
    quests_total: 32,
    quests_completed: 12,
    quest_completion: 38,
  },
  stats: {
    battle_wins: '1,204',
    battle_kills: '87',
    income: '12.4K',
    upkeep: '3.1K',
    recruit_gens: 45,
    max_recruit: 100,
    hired_gens: 60,
    max_hired: 60,
    hired_full: true,
    total_attack: '8,420',
    total_defense: '7,905',
    rival_count: 7,
  },
  inventory: [
    { value: 124, label: 'Weapons' },
    { value: 105, label: 'Squad' },
    { value: 38, label: 'Vehicles' },
    { value: 96, label: 'Gear' },
  ],
  has_pending_calendars: true,
  next_shot: '3:12:40',
  blitz_active: true,
  blitz_time_left: '42:10',
  has_lottery: true,
  lottery_jackpot: '2,450',
  battle_royale_enabled: true,
  battle_arena_timer: '1d 04:20:11',
};

export const banners = {
  position: 'top',
  include_border: true,
  banners: [
    { index: 0, class_id: 'home_limiteds_banner', title: 'Limited time offers' },
    { index: 1, class_id: 'home_raid_banner_3', title: 'Raid boss' },
  ],
};

export const games = {
  position: 'bottom',
  banners: [{ index: 0, class_id: 'game_banner_ostrel', title: 'Ostrel' }],
};

/** What a newcomer finds locked, and what has just opened. */
export const gates: [id: string, overlay: string, unlocked: boolean][] = [
  ['bb_home_guild', 'half_page_button', false],
  ['bb_home_bosses', 'half_page_button', true],
  ['bb_home_inventory', 'small_top_right_lock', false],
  ['bb_home_invite', 'small_top_right_lock', false],
  ['bb_home_rival', 'small_top_right_lock', true],
  ['bb_home_battle_arena', 'full_page_button', false],
];

export const panel = 'left-0 right-0 bg-panel-grey box-shadow-panel';

export const message =
  'This feature is locked until the Introduction is complete. Continue your Outbreaks to gain levels.';

export const words = 'Welcome, Survivor! You think you have what it takes to survive the skarrow horde?';

export const lostConnection = {
  id: 'connection_card_container',
  title: 'Connection lost',
  texts: ['An internet connection is required to play, please check your network settings and retry.'],
  button: 'Retry',
};

export const lockedFeature = {
  info_id: 'faction',
  title: 'Factions',
  desc: 'Join forces with other Morvaines.',
  unlock_lvl: 12,
};

export const toast = { msg: 'Gift sent!', icon: 'sent', bg_class: 'bg-success-message' };

export const failedToast = { msg: 'Invalid Code!', icon: 'send-fail', bg_class: 'bg-error-message' };

export const chat = {
  messages: [
    { name: 'Odessa', msg: 'anyone for the harbour raid?' },
    { name: 'Brick', msg: 'in. bring vaccine, mine is gone' },
    { name: 'Sister Jo', msg: 'gate 4 is closed until morning, use the tunnel' },
  ],
};

const logo = (name: string) => `/images/network_${name}.svg`;

export const login = {
  enable_anon: true,
  is_apple: true,
  logos: { apple: logo('apple'), facebook: logo('facebook'), tessaroplay: logo('tessaro_play') },
};

export const unlocks = {
  entries: [
    {
      type: 'location',
      src: '/cdn/locations/harbour.png',
      title: 'Harbour District',
      sub_title: 'New Location',
    },
    { type: 'coop', icon: 'icon-daemon-skull', title: 'The Warden', sub_title: 'New Coop Boss' },
  ],
};

export const shortage = {
  title: 'Not enough Relief Credits',
  desc: 'A stamina refill costs 10.',
  diff: 7,
  small_icon: 'credit',
  icon: '/cdn/un_coin_200x200.png',
  continue: 'Continue',
};

export const filter = {
  title: 'Newest first',
  below: 160,
  items: [
    { key: 1, name: 'Newest first', active: true, badge: 3 },
    { key: 2, name: 'Wins' },
    { key: 3, name: 'Losses', badge: 12 },
  ],
  has_badges: true,
  horiz_padding: 10,
  arrow_offset: 30,
  bottom_position: 50,
  z: 2020,
};

const goal = (title: string, icon: string, note: string, more?: object) => ({ title, icon, note, ...more });

export const goals = [
  goal('Faction Quests', 'icon-flying-flag', 'Hold the harbour', {
    bar: { percent: 40, text: '40/100 Wins (40%)' },
  }),
  goal('DAILY REWARD - Day 4', 'icon-present', 'Time Remaining: 7:12:09', { badge: 1 }),
  goal('DAILY GAMER POINTS', 'currency-gp', 'Time Remaining: 7:12:09', {
    badge: '!',
    bar: { percent: 31, text: '4,960 / 16,000 GP (31%)' },
  }),
  goal('Relief Missions', 'icon-checklist', 'You have unfinished missions to complete!', { badge: 3 }),
  goal('Achievements', 'icon-trophy-cup', '', {
    complete: true,
    bar: { percent: 100, text: '120/120 COMPLETED (100%)' },
  }),
];

export const gamerPoints = {
  gp_total: '4,960',
  gp_total_max: '16,000',
  categories: [
    { icon: 'icon-daemon-skull', label: 'Boss GP', value: 5000, max: '5,000', percent: 100, complete: true },
    { icon: 'icon-sword-clash', label: 'Fight GP', value: 2100, max: '5,000', percent: 42 },
    { icon: 'icon-shambling-zombie', label: 'Outbreaks GP', value: 0, max: '5,000', percent: 0 },
    { icon: 'icon-shaking-hands', label: 'Help GP', value: 400, max: '1,000', percent: 40 },
  ],
};
