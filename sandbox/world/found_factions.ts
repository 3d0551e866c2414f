/*
 * Fills a new world with its 38 factions, the strangers in them and the detailed state of the
 * first one. The loop over the names builds them all by arithmetic on their position, so every
 * world starts out with the same spread. Only then is the first faction given its cast members,
 * friends, enemies, quests and talk, because these point at other factions by position. Making a
 * player its leader is a separate step that needs all of this in place.
 */
import { Faction, type FactionQuest } from './factions';
import { giveAPast } from './past';
import { Player } from './player';
import { DAY } from './time';
import type { World } from './world';

/**
 * A stranger's id is this plus their position in world.strangers.
 */
const FIRST_STRANGER = 5000;

/**
 * Order matters: the position sets the id, from 88 on, and the season points, and other code here
 * picks factions by it.
 */
const NAMES: [tag: string, name: string][] = [
  ['NW', 'Ninth Wardens'],
  ['RED', 'Red Lanterns'],
  ['SALT', 'The Saltmarsh Line'],
  ['OWL', 'Night Owls'],
  ['IX', 'Nine Lives Left'],
  ['DOCK', 'Dockside Irregulars'],
  ['SOUP', 'The Soup Committee'],
  ['BELL', 'Last Bell'],
  ['ASH', 'Ashfall'],
  ['TIN', 'Tin Hats'],
  ['WICK', 'Candlewick & Daughters'],
  ['FOG', 'Fogbound'],
  ['RUST', 'Rust Never Sleeps'],
  ['HILL', 'Hillfolk'],
  ['GATE', 'Gatekeepers of the East Fence'],
  ['CROW', 'A Murder of Crows'],
  ['ZERO', 'Patient Zero'],
  ['MILL', 'Millstone'],
  ['LAMP', 'Lamplighters'],
  ['BRDG', 'Bridge and Tunnel'],
  ['KILN', 'Kiln Row'],
  ['MOSS', 'Moss Street Watch'],
  ['OAK', 'The Old Oak'],
  ['SIX', 'Six Feet Over'],
  ['TAR', 'Tar and Feathers'],
  ['HUSH', 'Hush'],
  ['BOLT', 'Bolt Cutters'],
  ['FERN', 'Fernweh'],
  ['DUSK', 'Dusk Till Dawn'],
  ['PLUM', 'Plum Orchard'],
  ['GRIT', 'Grit'],
  ['RAIL', 'End of the Line'],
  ['CORK', 'Corkscrew'],
  ['VANE', 'Weathervane'],
  ['SAFE', 'Safe House'],
  ['YARN', 'Yarn Spinners'],
  ['COAL', 'Coal Scuttle'],
  ['EMBR', 'Ember Days'],
];

/**
 * 16 first names and 15 last names. Together with the arithmetic in meetStrangers they give 48
 * different full names before the first comes back: strangers 0, 16 and 32 are Abel Ashby, Abel
 * Flint and Abel Kemp, and 48 is Abel Ashby again. Only the id tells strangers apart.
 */
const FIRST_NAMES = 'Abel Bess Cobb Dot Ezra Fern Gus Hetty Ivo June Kip Lark Milo Nell Otis Pip'.split(' ');
const LAST_NAMES = 'Ashby Brook Carver Dunn Eads Flint Goss Hale Ives Judd Kemp Locke Moss Nye Oakes'.split(
  ' ',
);

/** Of the cast, who plays with the Wardens, and who leads a faction of their own. */
const WARDENS = [1, 5, 8, 12, 15, 18, 20, 22];
/**
 * From a position in NAMES to one in world.players: the Red Lanterns, at 1, are led by players[9].
 */
const LEADERS: Record<number, number> = { 1: 9, 2: 13, 3: 16, 4: 19 };

/** Several dozen factions. Most of their members are strangers: they can be looked up, and stay among themselves. */
export function foundFactions(world: World): void {
  NAMES.forEach(([tag, name], index) => {
    // From 2 to 18 of them: 9 for the second faction, 16 for the third, 6 for the fourth. The
    // first gets none, as foundWardens fills it from the cast.
    const strangers = index === 0 ? [] : meetStrangers(world, 2 + ((index * 7) % 17));
    // From the sixth faction on LEADERS has no entry, so this is undefined despite its type, and
    // the first stranger founds the faction instead. There are at least two strangers by then.
    const founder = index === 0 ? world.players[WARDENS[0]!]! : world.players[LEADERS[index]!];
    const faction = new Faction(
      88 + index,
      tag,
      name,
      founder ?? strangers[0]!,
      world.now() - (40 + ((index * 53) % 400)) * DAY,
    );
    // The founder was welcomed by the constructor already; members is a set, so a second welcome
    // changes nothing.
    for (const stranger of strangers) faction.welcome(stranger);
    // The stranger at 0 is passed over because they may be the leader. With six strangers or fewer
    // all three seats stay empty.
    faction.officers = strangers.length > 6 ? [strangers[1], strangers[2], undefined] : faction.officers;
    faction.recruiting = index % 6 !== 5;
    faction.takesEverybody = index % 4 === 3;
    faction.hidesMembers = index % 9 === 8;
    faction.division = index % 2;
    // Falls with the position, down to 5,650 for the last of the 38. From a 43rd name on it would
    // drop below zero.
    faction.seasonPoints = 48_200 - index * 1_150;
    faction.lastSeasonPoints = Math.floor(faction.seasonPoints * 0.8);
    faction.earlierPoints = faction.seasonPoints * 6;
    faction.publicWords = WORDS[index % WORDS.length]!;
    world.factions.push(faction);
  });
  foundWardens(world);
}

const WORDS = [
  'We hold the night shift. Bring a lamp.',
  'Quiet people, loud doors.',
  'New here? So were we.',
  'Raids on Tuesdays, soup on Wednesdays.',
  '',
];

function meetStrangers(world: World, count: number): Player[] {
  return Array.from({ length: count }, () => {
    // Read anew for each stranger, and moved on by the push below. Without that push all would
    // share one id and one name.
    const index = world.strangers.length;
    const first = FIRST_NAMES[index % FIRST_NAMES.length];
    const name = `${first} ${LAST_NAMES[(index * 4 + Math.floor(index / 16)) % LAST_NAMES.length]}`;
    const stranger = new Player(FIRST_STRANGER + index, name, world.now() - (index % 300) * DAY, world.now);
    stranger.level = 2 + ((index * 13) % 60);
    stranger.character = String(1 + (index % 6));
    stranger.portrait = `portraits/${stranger.id}.png`;
    giveAPast(stranger);
    world.strangers.push(stranger);
    return stranger;
  });
}

function foundWardens({ factions, players, now }: World): void {
  const wardens = factions[0]!;
  for (const index of WARDENS) wardens.welcome(players[index]!);
  const [bricks, fenwick, ilse, marrow] = [1, 5, 8, 12].map((index) => players[index]!);
  wardens.officers = [fenwick, undefined, undefined];
  wardens.ownWords = 'Causeway first, then the depot. Whoever is awake at nine: meet at the fence.';
  // Positions in NAMES: the Saltmarsh Line, the Lamplighters and the Soup Committee. The feed
  // below names factions[2] and factions[1] to match these lists.
  wardens.friends = [factions[2]!, factions[18]!, factions[6]!];
  wardens.enemies = [factions[1]!, factions[15]!];
  wardens.requests = [3, 10].map((index, count) => ({
    id: 1 + count,
    by: players[index]!,
    at: now() - (count + 1) * 5_400,
  }));
  wardens.eventEnds = now() + 3 * DAY + 7_300;
  const quest = (about: Omit<FactionQuest, 'helpers'>, ...helpers: [Player | undefined, number][]) => ({
    ...about,
    helpers: new Map(helpers as [Player, number][]),
  });
  // One finished, one running and one locked, in this order: the faction's quest getter picks the
  // second, and finishing that unlocks the third.
  wardens.quests = [
    quest(
      {
        id: 1,
        title: 'Light the Lamps',
        desc: 'Win 60 fights together before the lamps go out.',
        tag: 'QUEST',
        unit: 'Fights',
        done: 60,
        goal: 60,
        rewards: { credits: 5 },
      },
      [bricks, 31],
      [ilse, 29],
    ),
    quest(
      {
        id: 2,
        title: 'Hold the Causeway',
        desc: 'Clear 200 outbreaks along the causeway, whoever has the energy.',
        tag: 'QUEST',
        unit: 'Outbreaks',
        done: 132,
        goal: 200,
        rewards: { cases: 2, credits: 15 },
      },
      [fenwick, 58],
      [bricks, 40],
      [marrow, 34],
    ),
    quest({
      id: 3,
      title: 'The Long Way Home',
      desc: 'Bring everybody back from the depot.',
      tag: 'QUEST',
      unit: 'Outbreaks',
      done: 0,
      goal: 300,
      locked: true,
      rewards: { cases: 5 },
    }),
  ];
  // Below the sticky post the newest comes first, as post() keeps it. The 68 to go are the goal of
  // 200 less the 132 done above.
  wardens.board = [
    {
      by: fenwick,
      words: 'Depot keys hang behind the map. Put them back!',
      at: now() - 2 * DAY,
      sticky: true,
    },
    { by: bricks, words: '68 outbreaks to go on the causeway. I take the early shift.', at: now() - 1_500 },
    {
      by: ilse,
      words: 'Who has seen my ladder? It is the tall one.',
      at: now() - 9_000,
    },
    { words: 'The Wardens are 18th of the season.', at: now() - 30_000, link: { stub: 'factions' } },
    { by: marrow, words: 'Thanks for the soup last night.', at: now() - 80_000 },
  ];
  wardens.feed = [
    { by: bricks, words: 'cleared 12 outbreaks on the causeway.', at: now() - 1_900, scope: 'member' },
    { by: marrow, words: 'joined the faction.', at: now() - 70_000, scope: 'member' },
    { words: 'became allies with', to: factions[2], at: now() - 90_000, scope: 'alliance' },
    { words: 'declared war on', to: factions[1], at: now() - 2 * DAY, scope: 'enemy' },
  ];
}

/** Whoever signs in first leads the Wardens. */
export function leadWardens({ factions }: World, player: Player): void {
  const wardens = factions[0]!;
  wardens.welcome(player);
  // The former leader stays on as a plain member. liveInFactions looks at whether the leader is of
  // the cast, so this also decides if requests are still answered by themselves.
  wardens.leader = player;
  wardens.quests[1]!.helpers.set(player, 18);
}
