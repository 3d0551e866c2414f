/*
 * Draws a picture as SVG text for a path, without any image files. `drawPicture` cuts the path
 * down to a bare name, looks it up in three tables of exact names, then tries the patterns of
 * `families` in their order, and makes an item of whatever is left. Exact names therefore win over
 * patterns, and an earlier pattern over a later one. Where a family has a choice of glyph or
 * colour, it asks `chanceFor(name)`, so the name settles it and nothing is remembered between
 * calls.
 */
import { gate } from './art/gate';
import { chanceFor } from './art/ink';
import { cardCorner, locker, lockerRow, longNight, tinRow } from './art/minigames';
import {
  corner,
  emblem,
  emptySlot,
  flag,
  item,
  KINDS,
  type Metal,
  token,
  tokens,
  words,
} from './art/objects';
import { faction, fights, giant, outbreaks, place } from './art/places';
import { character, playerPortrait } from './art/portrait';

/**
 * Takes nothing, since the name alone settles the picture; being a function, it draws only when
 * asked for.
 */
type Painter = () => string;

/**
 * Keys must be written as `drawPicture` leaves a name: lower case, without folder or ending, and
 * with underscores for other signs. Each pair is spread into `emblem`, so its order is that of the
 * parameters.
 */
const emblems: Record<string, [glyph: string, colour?: Metal]> = {
  energy_icon: ['electric', 'lamp'],
  health_icon: ['heart-plus', 'loss'],
  stamina_icon: ['fist', 'news'],
  cash: ['banknote', 'gain'],
  money_pack: ['money-stack', 'gain'],
  key_icon: ['key', 'lamp'],
  piggy_bank_unc_fx: ['piggy-bank', 'lamp'],
  key_icon_big: ['key', 'lamp'],
  power_attack: ['punch-blast', 'loss'],
  barrage_attack: ['bullets', 'loss'],
  firestorm_attack: ['fire-wave', 'loss'],
  normal_attack: ['fist', 'bone'],
  undead: ['shambling-zombie', 'gain'],
  dead_boss: ['death-skull', 'bone'],
  shop: ['shop', 'lamp'],
  crate: ['wooden-crate', 'lamp'],
  crate_1: ['wooden-crate', 'steel'],
  crate_2: ['wooden-crate', 'news'],
  crate_3: ['cargo-crate', 'lamp'],
  crate_3_3: ['cargo-crate', 'lamp'],
  rarity_common: ['round-star', 'steel'],
  rarity_rare: ['round-star', 'news'],
  rarity_epic: ['round-star', 'loss'],
  rarity_legendary: ['round-star', 'lamp'],
  relief_case: ['locked-chest', 'steel'],
  siege_case: ['locked-chest', 'loss'],
  upgrade_icon: ['upgrade', 'gain'],
  upgrade_arrow: ['plain-arrow', 'gain'],
  invite: ['three-friends', 'bone'],
  gifts: ['present', 'lamp'],
  boost_icon: ['battery-pack', 'gain'],
  boost_icon_sm: ['battery-pack', 'gain'],
  boost_icon_lg: ['battery-pack', 'gain'],
  boost_feed: ['battery-pack', 'gain'],
  leaderboard_1: ['laurels-trophy', 'lamp'],
  leaderboard_2: ['laurels-trophy', 'bone'],
  leaderboard_3: ['laurels-trophy', 'steel'],
  leaderboard_you: ['person', 'news'],
  rank_ribbon_1: ['achievement', 'lamp'],
  rank_ribbon_2: ['achievement', 'bone'],
  rank_ribbon_3: ['achievement', 'steel'],
  faction_flag: ['flying-flag', 'lamp'],
  lock_150x150: ['padlock', 'steel'],
  rule: ['id-card', 'bone'],
  rule_card: ['id-card', 'bone'],
  downloads: ['cloud-download', 'lamp'],
  skill: ['biceps', 'lamp'],
  minigame_4_2: ['achievement', 'lamp'],
  fb: ['thumb-up', 'news'],
  royale_matches: ['parachute', 'news'],
  royale_kills: ['death-skull', 'loss'],
  royale_pinatas: ['pinata', 'lamp'],
  royale_wins: ['laurels-trophy', 'lamp'],
};

const painters: Record<string, Painter> = {
  un_coin_200x200: () => token(),
  xp_coin: () => token('upgrade', 'bone'),
  war_token: () => token('crossed-swords', 'loss'),
  minigame_chip_150x150: () => token('perspective-dice-six-faces-random', 'news'),
  loyalty_coin: () => token('shaking-hands', 'gain'),
  // The bare name has no number and so misses the `unc_` family, which draws three tokens for each
  // unit; six is what `unc_2` would get.
  unc_coin_stack: () => tokens(6),
  // These two hold `_bg` in their names, and without entries here they would be drawn 640 by 360
  // as locations instead of upright.
  win_response_bg_v2: () => place('won', 'gain', 756, 999),
  loss_response_bg_v2: () => place('lost', 'loss', 756, 999),
  mobile_login_bg: gate,
  battle_arena_bg: () => place('arena', 'loss', 640, 1136),
  faction_wars_bg: () => place('wars', 'lamp', 640, 1136),
  you_win: () => words(['VICTORY'], { width: 300, height: 70 }),
  you_lose: () => words(['DEFEAT'], { width: 300, height: 70 }),
  death_blow: () => words(['DEATH BLOW'], { width: 300, height: 50 }),
  // The `_logo` family would write this on one line as BATTLE_ARENA, since it strips the ending
  // but keeps the other underscores.
  battle_arena_logo: () => words(['BATTLE', 'ARENA'], { width: 260, height: 110, colour: 'loss' }),
  faction_wars_logo: () => words(['FACTION', 'WARS'], { width: 260, height: 110, colour: 'lamp' }),
  best_deal: () => words(['BEST DEAL'], { width: 160, height: 34, colour: 'lamp' }),
  most_popular: () => words(['MOST POPULAR'], { width: 160, height: 34, colour: 'news' }),
  surplus_banner: () =>
    words(['SURPLUS SALE'], {
      width: 295,
      height: 86,
      colour: 'lamp',
      ground: '<path d="M0 0h295v86H0z" fill="#2b1c08"/>',
    }),
  sale: () => words(['SALE'], { width: 120, height: 50, colour: 'loss' }),
  long_night: longNight,
  list_calendar: lockerRow,
  list_high_roller: cardCorner,
  list_shooter: tinRow,
  highroller_header: () => words(['HIGH ROLLER'], { width: 320, height: 70, colour: 'lamp' }),
  home_1: outbreaks,
  home_2: fights,
  home_3: faction,
};

/** What haunts the zone. */
const bosses: Record<string, [glyph: string, mood: 'lamp' | 'news' | 'loss' | 'gain']> = {
  old_skarrow: ['shambling-zombie', 'gain'],
  the_lamplighter: ['lantern-flame', 'lamp'],
  brute_of_gate_nine: ['brute', 'loss'],
  the_ferryman: ['hooded-figure', 'news'],
  mother_ogre: ['ogre', 'gain'],
  the_thing_under_sable: ['giant-squid', 'lamp'],
  spider_of_the_causeway: ['spider-alt', 'loss'],
  the_drowned_choir: ['drowning', 'gain'],
};

/**
 * The first key of `KINDS` found anywhere in the text wins, so the order of its keys decides when
 * a text holds two. The word `armor` is tried only after all of them have failed.
 */
const kindOf = (text: string): keyof typeof KINDS | undefined =>
  (Object.keys(KINDS) as (keyof typeof KINDS)[]).find((kind) => text.includes(kind)) ??
  (text.includes('armor') ? 'gear' : undefined);

/** Pictures whose names follow a pattern; the first that fits draws. */
const families: [RegExp, (name: string, found: string[]) => string][] = [
  [/^locker_(\d+)$/, (_, [, number]) => locker(Number(number))],
  [/^flag_(\d+)$/, (_, [, number]) => flag(Number(number))],
  [/^(\d+)_percent_off/, (_, [, percent = '']) => corner(percent, 'OFF', '#b5301f')],
  [/^(\d+)_percent_bonus/, (_, [, percent = '']) => corner(percent, 'MORE', '#4c8526')],
  [/^unc_(?:coin_stack_)?(\d+)$/, (_, [, size]) => tokens(Number(size) * 3)],
  [
    /^(?:no_upgrade|unarmed)_(\w+?)_small$/,
    (_, [, kind = '']) => emptySlot(KINDS[kindOf(kind) ?? 'weapon'][0]),
  ],
  [
    /^(\w+)_320x50$/,
    (_, [, game = '']) => words([game.toUpperCase()], { width: 320, height: 50, colour: 'lamp' }),
  ],
  [
    /^title_(\w+)$/,
    (_, [, title = '']) =>
      words([title.replaceAll('_', ' ').toUpperCase()], { width: 320, height: 60, colour: 'lamp' }),
  ],
  [/_logo$/, (name) => words([name.replace(/_logo$/, '').toUpperCase()], { width: 150, height: 40 })],
  [/^no_photo|^character0$/, () => emptySlot('character')],
  [/^mobile_battle_bg/, () => place('yard', 'steel', 805, 1136)],
  [
    /boss|raid/,
    (name) =>
      giant(chanceFor(name).pick(BOSSES), chanceFor(name).pick(['news', 'loss', 'gain']), {
        width: 300,
        height: 200,
      }),
  ],
  [/^mobile_char|^character|^char_/, (name) => character(name)],
  // The small copy of a picture in which the face fills the frame.
  [/^icon_/, (name) => playerPortrait(name.replace('icon', 'profile'))],
  [/avatar|portrait|player|photo|profile|user|member/, (name) => playerPortrait(name)],
  [
    /_bg|background|banner|location|_loc/,
    (name) => place(name, chanceFor(name).pick(['lamp', 'steel', 'gain', 'news']), 640, 360),
  ],
];

/**
 * Declared after `families`, which works because the painter there reads it only when it is
 * called, after the module has loaded. Changing this list can change the face that a name gets.
 */
const BOSSES = [
  'brute',
  'ogre',
  'horned-skull',
  'spider-alt',
  'gluttonous-smile',
  'frankenstein-creature',
  'kraken-tentacle',
  'wolf-head',
  'crowned-skull',
];

/**
 * The picture that stands at a path of the content server, as SVG text whatever its file ending. The same
 * name always draws the same picture; an item called after an icon (`inventory/spiked_bat.png`) shows it.
 */
export function drawPicture(path: string): string | undefined {
  // `inventory/Spiked Bat.png` becomes `Spiked Bat`, then `Spiked_Bat`, then `spiked_bat`. Without
  // a slash `lastIndexOf` gives -1 and the slice starts at 0. Quotes and angle brackets turn into
  // underscores here, before a name can be written into the SVG.
  const name = path
    .slice(path.lastIndexOf('/') + 1)
    .replace(/\.\w+$/, '')
    .replace(/[^\w-]+/g, '_')
    .toLowerCase();
  // A path that ends in a slash, or whose last part is nothing but an ending such as `.png`,
  // leaves no name to draw.
  if (!name) return undefined;
  // A plain lookup would also find inherited members: for `constructor` it would give a function,
  // which can't be spread as a pair.
  if (Object.hasOwn(emblems, name)) return emblem(...emblems[name]!);
  if (Object.hasOwn(painters, name)) return painters[name]!();
  if (Object.hasOwn(bosses, name)) return giant(...bosses[name]!, { width: 300, height: 200 });
  for (const [pattern, draw] of families) {
    // The path is the second try, for names that say nothing themselves: `portraits/41.png` is
    // only `41`, and its folder makes it a portrait. Both are tried before the next pattern, so a
    // folder that fits early beats a name that fits later.
    const found = pattern.exec(name) ?? pattern.exec(path);
    if (found) return draw(name, found);
  }
  // The kind is sought in the whole path, so a folder can tell it when the name doesn't.
  return item(name, kindOf(path));
}
