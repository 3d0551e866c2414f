/*
 * Fills a world with people who already have a history. `addCast` makes regulars with random
 * levels and belongings to match, `addNewcomers` makes weaker ones from a fixed table, and
 * `addVeteran` builds one far-advanced player. The veteran's allies, rivals and messages come from
 * `world.players` by position, so the cast has to be added first. The helpers then work on the
 * same player in turn: people, then what others have sent, then belongings.
 */
import { offerAdrenaline } from './boosts';
import { seenFeatures } from './features';
import { leadWardens } from './found_factions';
import { happen } from './happenings';
import { hire, hirelingKinds } from './hirelings';
import { armBest } from './loadouts';
import { luckyTicket } from './lottery';
import { askFriends, games } from './minigames';
import { missionsOf } from './missions';
import { giveAPast } from './past';
import type { Player } from './player';
import { DAY } from './time';
import { callForHelp } from './visits';
import type { World } from './world';

/**
 * The order counts, because the veteran's helpers go by position: 0 to 8 become allies, 9 to 12
 * rivals, and 15 and 16 send the invitations. A name put in at the front would shift these roles.
 */
const NAMES = [
  'Ada Thorne',
  'Bricks',
  'Cormac Vale',
  'Dr. Ines Okafor',
  'Ember',
  'Fenwick',
  'Grizel',
  'Hollis "Two Coats" Reed',
  'Ilse Marsh',
  'Juno & Sons',
  'Kestrel',
  'Lowe',
  'Marrow',
  'Nettie Crane',
  'Old Pell',
  'Perrin',
  'Quill',
  'Rask',
  'Saltmarsh Sid',
  'Tamsin Gray',
  'Ulla Frost',
  'Vetch',
  'Wick',
  'Yarrow',
];

/**
 * The number is the level, and strength, cash and the days since joining follow from it.
 */
const NEWCOMERS = {
  Alby: 1,
  'Birdie Cole': 2,
  Chalk: 2,
  Dot: 3,
  'Eddy Finch': 4,
  'Hattie Bloom': 5,
  Gus: 6,
  'Ivo Lark': 8,
};

/** The people who were there before anyone signed in. */
export function addCast(world: World): void {
  for (const [index, name] of NAMES.entries()) {
    const rival = world.add(name, world.now() - Math.floor(world.random() * 400) * DAY);
    // Levels run from 3 to 47, and the strength, cash, hirelings and items below are worked out
    // from them, so this has to be set first.
    rival.level = 3 + Math.floor(world.random() * 45);
    // Times are in seconds: each name further down has held its level about two hours longer,
    // which keeps the moments apart.
    rival.levelSince = world.now() - DAY - index * 7_260;
    rival.portrait = `portraits/${rival.id}.png`;
    rival.character = String(1 + Math.floor(world.random() * 6));
    rival.attack += rival.level * 2;
    rival.defense += rival.level * 2;
    rival.cash = rival.level * 1_500;
    // One hireling for three levels, of the first kind only: level 20 gives 6, and the lowest
    // level, 3, still gives 1.
    hireSome(world, rival, Math.floor(rival.level / 3), [hirelingKinds[0]!]);
    // The divisions round down, and `fill` leaves out what comes to 0. Level 3 gets just two of
    // item 1, while level 20 gets 7, 5, 5, 2 and 4 of the five items.
    fill(rival.items, {
      1: 2 + Math.floor(rival.level / 4),
      2: Math.floor(rival.level / 4),
      3: Math.floor(rival.level / 4),
      4: Math.floor(rival.level / 10),
      5: Math.floor(rival.level / 5),
    });
    armBest(rival, 'overall');
    giveAPast(rival);
  }
}

/** People who have only just come: whoever leaves the tutorial can beat some of them. */
export function addNewcomers(world: World): void {
  for (const [name, level] of Object.entries(NEWCOMERS)) {
    const newcomer = world.add(name, world.now() - level * DAY);
    // Level 1 comes to 12 and level 8 to 40, in attack and defence alike. This replaces the values
    // a new player has, whereas the cast adds to them.
    const strength = 8 + level * 4;
    Object.assign(newcomer, {
      level,
      attack: strength,
      defense: strength,
      cash: level * 1_500,
      portrait: `portraits/${newcomer.id}.png`,
      character: String((newcomer.id % 6) + 1),
    });
    giveAPast(newcomer);
  }
}

/** A player who has seen most of the game, with something waiting on every screen. */
export function addVeteran(world: World): Player {
  const player = world.add('Rook Calloway', world.now() - 214 * DAY);
  Object.assign(player, {
    level: 28,
    levelSince: world.now() - 2 * DAY,
    experience: 262,
    skillPoints: 4,
    attack: 64,
    defense: 58,
    cash: 148_250,
    bank: 60_000,
    credits: 184,
    savings: { vault: 260, piggy: 138 },
    character: '3',
    place: '3',
    allies: world.players.slice(0, 9),
    fights: { wins: 412, kills: 96 },
    daily: { collected: 3, until: 0, preference: 'none' },
    notifications: {
      updates_count: 1,
      faction_count: 5,
    },
    email: 'player@morvaine.test',
    firstName: 'Rook',
    surveyDue: true,
    isNew: false,
  });
  for (const points of [player.gamerPoints.today, player.gamerPoints.total]) {
    Object.assign(points, { boss: 1_400, battle: 2_700, quest: 3_100, help: 600 });
  }
  Object.assign(player.raids, { tokens: 46, leftovers: 12, medals: 2, introduced: true });
  // Copies by index into the `keys` already there instead of putting a new array in their place.
  Object.assign(player.raids.keys, [1, 2, 0, 1]);
  meetPeople(world, player);
  // The new maximum has to be set before filling, and spending comes last. This leaves energy at
  // 41 of 60, stamina at 12 of 25 and health at 156 of 180.
  for (const [gauge, max, spent] of [
    [player.energy, 60, 19],
    [player.stamina, 25, 13],
    [player.health, 180, 24],
  ] as const) {
    gauge.max = max;
    gauge.fill();
    gauge.spend(spent);
  }
  rememberVeteran(world, player);
  comeByThings(world, player);
  return player;
}

function meetPeople(world: World, player: Player): void {
  leadWardens(world, player);
  hireSome(world, player, 6);
  // The fourth hireling joins the first four allies, so `hireSome` has to run before this and hire
  // at least four.
  for (const member of [...player.allies.slice(0, 4), player.hirelings[3]!]) player.top.add(member);
  Object.assign(player.chat, { color: 4, colors: [1, 4] });
  player.seenFeatures = seenFeatures(player);
  player.lottery.tickets.push(luckyTicket(world, 3), luckyTicket(world, 1));
  // The last of the cast are those who keep coming back.
  for (const [index, rival] of world.players.slice(9, 13).entries()) {
    // The first of them has lost to the veteran four times and never won, two and a half hours
    // ago; the fourth stands at 1 to 6, ten hours ago.
    player.rivals.set(rival, {
      wins: 4 - index,
      losses: 2 * index,
      at: world.now() - (index + 1) * 9_000,
      folded: false,
    });
  }
}

function comeByThings(world: World, player: Player): void {
  // Two missions under way since yesterday, and one place free.
  Object.assign(player.missions, { next: world.now() - DAY });
  // Called for its effect on `player.missions`, not for its result: the next line relies on a
  // first active mission being there.
  missionsOf(player);
  player.missions.active[0]!.done = 3;
  player.cases.set('relief', 2).set('siege', 1);
  Object.assign(player.loyalty, { points: 640, earned: 2_200 });
  fill(player.jobs, { 101: 15, 102: 15, 103: 15, 201: 15, 202: 12, 203: 6, 301: 7, 302: 3 });
  fill(player.properties, { 1: 8, 2: 5, 3: 2 });
  fill(player.items, { 1: 12, 2: 9, 3: 11, 4: 4, 5: 6, 6: 1, 8: 2, 13: 4, 22: 1 });
  armBest(player, 'overall');
  Object.assign(player.parts, { land: 7, weapon: 4, armor: 3, vehicle: 2, consumable: 1 });
  player.levels.set('land/1', 3).set('item/2', 2);
}

/** What allies have done lately, and the veteran hasn't answered yet. */
function rememberVeteran(world: World, player: Player): void {
  // The names hold only as long as `NAMES` keeps its order. The cast to a tuple keeps the compiler
  // from asking whether these players exist.
  const [ada, bricks, cormac, ines, ember] = world.players as [Player, Player, Player, Player, Player];
  const [perrin, quill] = world.players.slice(15) as [Player, Player];
  // Makes the alliance mutual, since `addVeteran` set only the veteran's side. Each ally gets a
  // new array, so one that is shared elsewhere isn't changed.
  for (const ally of player.allies) ally.allies = [...ally.allies, player];
  const sent_ts = world.now() - 5_400;
  player.boosts.stamina.push({ boost_id: 2, from_user_id: ada.id, sent_ts });
  // The first player is the one who acts, the second the one it reaches. The loop near the end
  // moves each happening back by 240 seconds and 1,900 more for each place in the list, so these
  // have to be added before it.
  happen(world, 'boost', bricks, player, { boost: 1 });
  happen(world, 'boost', cormac, player, { boost: 2 });
  happen(world, 'invite', perrin, player, {});
  happen(world, 'invite', quill, player, {});
  happen(world, 'earnings', ines, player, { cash: 1_840 });
  happen(world, 'earnings', ada, player, { cash: 620 });
  happen(world, 'gift', ember, player, { item: '4' });
  happen(world, 'gift', bricks, player, { item: '14' });
  offerAdrenaline(world, cormac);
  callForHelp(world, ada);
  callForHelp(world, ines);
  askFriends(world, cormac, games[0]!);
  // A call to nobody in particular, hence no receiver.
  happen(world, 'boost_wanted', ember, undefined, { boost: 2 });
  happen(world, 'attack', quill, player, { won: true, cash: 1_250, damage: 14 });
  happen(world, 'attack', perrin, player, { won: false, cash: 0, damage: 0 });
  // It didn't all happen at once.
  for (const [index, one] of world.happenings.entries()) one.at -= 240 + index * 1_900;
  player.wishlist.push('12', '5');
  ines.wishlist.push('11', '7');
}

/** One of each kind in turn. */
function hireSome(world: World, player: Player, count: number, kinds = hirelingKinds): void {
  // The remainder starts the kinds over when `count` is larger than their number; with a single
  // kind it is always 0. Each hireling takes an id of its own from the world.
  for (let index = 0; index < count; index++) hire(player, kinds[index % kinds.length]!, world.nextId());
}

/**
 * Sets counts instead of adding to them, so an id that is already owned is overwritten. A count of
 * 0 is skipped and leaves the map as it was. The ids arrive as strings, even where the tables
 * write them as numbers.
 */
function fill(owned: Map<string, number>, counts: Record<string, number>): void {
  for (const [id, count] of Object.entries(counts)) if (count > 0) owned.set(id, count);
}
