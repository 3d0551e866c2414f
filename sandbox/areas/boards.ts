/*
 * Ranks players and factions for the leaderboards. One table pairs each sorting with a row field
 * and a scoring function, and the board builder uses it both to order players and to fill their
 * rows, so the two agree. The full answer holds the first page for each pairing of board and
 * filter, plus the faction and memorial lists; the other action serves one page of one board by a
 * chosen sorting. The world is only read here.
 */
import type {
  BoardFilter,
  BoardName,
  BoardRow,
  PlayerBoard,
  Scores,
  Sorting,
} from '../../src/contract/leaderboard';
import { achieved } from '../world/achievements';
import type { Faction } from '../world/factions';
import type { Player } from '../world/player';
import { faceOf } from '../world/record';
import { DAY } from '../world/time';
import { answering } from './answering';
import type { PlayerAsk } from './area';

const sum = (counts: Iterable<number>): number => [...counts].reduce((total, count) => total + count, 0);
const wins = ({ rivals }: Player): number => sum([...rivals.values()].map((one) => one.wins));

/** What can be sorted by: the field of a row, and what stands there. */
const scores: Record<Sorting, [field: keyof Scores, score: (player: Player) => number]> = {
  level: ['lvl', ({ level }) => level],
  gamer_points: ['g_pts', ({ gamerPoints }) => sum(Object.values(gamerPoints.total))],
  num_achievements: ['a_qty', achieved],
  bank_balance: ['cash', ({ bank }) => bank],
  battle_kills: ['b_kills', ({ fights }) => fights.kills],
  battle_wins: ['b_wins', ({ fights }) => fights.wins],
  hardest_punch: ['p_max_dmg', ({ attack }) => attack * 3],
  hitlist_kills: ['hl_kills', ({ fights }) => Math.floor(fights.kills / 8)],
  hitlist_wins: ['hl_wins', (player) => wins(player)],
  hitlist_max_cash: ['hl_max', ({ level }) => level * 1_000],
  hitlist_max_placed: ['hl_max_placed', ({ level }) => level * 400],
  quests_completed: ['q_qty', ({ jobs }) => sum(jobs.values())],
  quests_helped: ['q_helped', ({ gamerPoints }) => Math.floor(gamerPoints.total.help / 200)],
  boss_kills: ['bs_kills', ({ gamerPoints }) => Math.floor(gamerPoints.total.boss / 100)],
  boss_help: ['bs_help', ({ gamerPoints }) => Math.floor(gamerPoints.total.boss / 200)],
  challenge_wins: ['mg_wins', ({ challenges }) => challenges.won],
  challenge_help: ['mg_help', ({ challenges }) => challenges.helped],
};

/**
 * The sorting that each filter opens with. The keys are appended to a board's name, which gives
 * names such as friends_battle.
 */
const first: Record<BoardFilter, Sorting> = {
  '': 'level',
  _battle: 'battle_kills',
  _bounty: 'hitlist_kills',
  _quest: 'quests_completed',
  _boss: 'boss_kills',
  _challenge: 'challenge_wins',
};

const SIZE: Record<BoardName, number> = { friends: 25, world: 30 };

function board({ world, player }: PlayerAsk, name: BoardName, sort: Sorting, page: number) {
  const [, score] = scores[sort];
  const size = SIZE[name];
  const everybody =
    name === 'friends'
      ? [player, ...player.allies]
      : [...world.players, ...world.strangers].filter((one) => one.character);
  // Both branches above build a new array, so sorting in place leaves the player's allies and the
  // world's lists in their order. Equal scores go by the lower id, which keeps places steady from
  // one page to the next.
  const sorted = everybody.sort((one, other) => score(other) - score(one) || one.id - other.id);
  const row = (one: Player) => ({
    uid: one.id,
    name: one.name,
    ...(Object.fromEntries(
      Object.values(scores).map(([field, value]) => [field, value(one)]),
    ) as unknown as Scores),
    ...(one === player && { self: true }),
  });
  // Pages count from 1: with 25 to a page, page 2 takes indexes 25 to 49. A page past the end is
  // empty.
  const shown = sorted.slice((page - 1) * size, page * size).map(row);
  // Counted over the whole list, not just the page shown. A player who isn't in the list gets -1 +
  // 1 = 0.
  const rank = sorted.indexOf(player) + 1;
  // Spreading the array into an object keys the rows by their position on the page, so the keys
  // begin at 0 on later pages too.
  const places: Record<number, BoardRow> = { ...shown };
  return { ...places, count: shown.length, sort, self_rank: { data: { ...row(player), rank } } };
}

const firstPages = (ask: PlayerAsk) =>
  Object.fromEntries(
    (Object.keys(SIZE) as BoardName[]).flatMap((name) =>
      Object.entries(first).map(([filter, sort]) => {
        const { count: _, ...list } = board(ask, name, sort, 1);
        return [name + filter, list];
      }),
    ),
  ) as Record<`${BoardName}${BoardFilter}`, PlayerBoard>;

/**
 * Sorts a copy, as the same list of factions is ranked three times by different points.
 */
const season = (factions: Faction[], points: (faction: Faction) => number) =>
  [...factions]
    .sort((one, other) => points(other) - points(one))
    .slice(0, 30)
    .map((faction) => ({
      uid: faction.id,
      name: faction.name,
      div: faction.division === 1 ? 'Modern' : 'Traditional',
      pts: points(faction),
    }));

export const boardActions = answering<PlayerAsk>()({
  get_leaderboard(ask) {
    const { world, picture } = ask;
    return {
      ...firstPages(ask),
      faction_current: season(world.factions, ({ seasonPoints }) => seasonPoints),
      faction_last: season(world.factions, ({ lastSeasonPoints }) => lastSeasonPoints),
      faction_all: season(world.factions, ({ seasonPoints, earlierPoints }) => seasonPoints + earlierPoints),
      memorial_all: world.players.slice(18, 22).map((one) => ({
        img: picture(faceOf(one)),
        faction_text: one.faction ? `[${one.faction.tag}]` : '',
        alias: one.name,
        level: one.level,
        time_played: `${Math.floor((world.now() - one.joined) / DAY)}d`,
      })),
    };
  },

  get_filter_leaderboard(ask) {
    const [name, sort, page] = ask.args;
    // Both names come from the request and are used as keys, so only a table's own keys may pass;
    // this is also what makes the casts below hold.
    if (!Object.hasOwn(SIZE, name ?? '') || !Object.hasOwn(scores, sort ?? '')) return null;
    // A missing, zero or unreadable page becomes the first.
    const number = Number(page) || 1;
    const shown = board(ask, name as BoardName, sort as Sorting, number);
    return { ...shown, board: name as BoardName, page: number };
  },
});
