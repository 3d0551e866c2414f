/** A player in the middle of their career, as the templates' variables have them. */
export const player = {
  u_id: 41,
  title: 'HOME',
  home: true,
  show_icons: true,
  src: '/cdn/portraits/7.png',
  hp_abbrev: '86',
  hp_max_abbrev: '120',
  hp_prog: 71,
  en_abbrev: '14',
  en_max_abbrev: '64',
  en_prog: 21,
  st_abbrev: '3',
  st_max_abbrev: '18',
  st_prog: 16,
  buy_st: true,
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
  loc_name: 'Harbour District',
  quests_total: 32,
  quests_completed: 12,
  quest_completion: 38,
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
  inventory: [
    { value: 124, label: 'Weapons' },
    { value: 105, label: 'Squad' },
    { value: 38, label: 'Vehicles' },
    { value: 96, label: 'Gear' },
  ],
  has_pending_calendars: true,
  next_shot: '3:12:40',
  rival_count: 7,
  blitz_active: true,
  blitz_time_left: '42:10',
  has_lottery: true,
  lottery_jackpot: '2,450',
  battle_royale_enabled: true,
  battle_arena_timer: '1d 04:20:11',
};

export const banners = (...kinds: [class_id: string, title: string, more?: object][]) => ({
  position: kinds[0]?.[0],
  include_border: true,
  banners: kinds.map(([class_id, title, more], index) => ({ class_id, title, index, ...more })),
});

export const chat = {
  messages: [
    { name: 'Odessa', msg: 'anyone for the harbour raid?' },
    { name: 'Brick', msg: 'in. bring vaccine, mine is gone' },
    { name: 'Sister Jo', msg: 'gate 4 is closed until morning, use the tunnel' },
  ],
};

const logo = (name: string) => `/cdn/${name}_logo.png`;

export const login = {
  enable_anon: true,
  is_apple: true,
  logos: { apple: logo('apple'), facebook: logo('facebook'), tessaroplay: logo('tessaroplay') },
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
