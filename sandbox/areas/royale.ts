/*
 * Answers what a player asks about the battle royale, and gives a desk two deeds to start or end
 * matches at once. Lobby, seats, results and board all live in world.royale; the actions look the
 * player up there and turn what they find into records for the client. A player moves from the
 * lobby to a seat in a match and then to a result, and load_battle_royale picks its answer by
 * which of these it finds. Whatever costs something is checked and paid before the player is
 * joined or the goods are promised.
 */
import { own } from '../own';
import type { Fighter } from '../royale/fighter';
import { CASES } from '../world/cases';
import { pictureOf } from '../world/goods';
import { grouped } from '../world/record';
import { experienceByRank, FEATS, JOIN_COST, prizeFor, type Result, STAKES } from '../world/royale';
import { clock } from '../world/time';
import type { World } from '../world/world';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';

/**
 * In Relief Credits. The buying actions charge from this table and load_battle_royale sends it
 * out, so the price shown and the price taken change together.
 */
const PRICES = { medkit: 2, vitality: 1, repair: 1 };
/** In vitality. */
const RUN = 25;

/**
 * Keys count from 1, as ranks do: ['a', 'b'] becomes { 1: 'a', 2: 'b' }, and an empty list becomes
 * an empty record.
 */
const byRank = <T>(all: T[]): Record<string, T> =>
  Object.fromEntries(all.map((one, index) => [index + 1, one]));

const payouts = (stake: number): Record<string, string> => byRank(experienceByRank(stake).map(grouped));

/**
 * The keys are the values that a feat's "of" takes, and the same names are read from the player's
 * career, so a new kind of feat needs its line here.
 */
const GOALS = {
  matches: 'Play matches',
  kills: 'Defeat other players',
  pinatas: 'Smash piñatas',
  wins: 'Win matches',
};

/**
 * The count shown stops at the goal, and the percentage is rounded down so that 100 appears only
 * with the goal reached: 29 of 30 gives 96, while 45 of 30 gives "30 / 30" and 100. The value is
 * the feat's position, so reordering FEATS renumbers them.
 */
function achievements({ world, player, picture }: PlayerAsk) {
  const career = world.royale.careerOf(player);
  return FEATS.map(({ name, goal, of, cash, experience }, index) => ({
    name,
    image: picture(`royale_${of}.png`),
    description: `${GOALS[of]}: ${Math.min(goal, career[of])} / ${goal}`,
    value: index,
    complete: career[of] >= goal,
    progress: Math.min(100, Math.floor((100 * career[of]) / goal)),
    cash,
    exp: experience,
  }));
}

/**
 * Needed by loading and joining alike, so the client gets the same shape before and after it
 * joins. Without a set start, game_start_ts is false rather than left out.
 */
function lobbyRecord(ask: PlayerAsk) {
  const { world, player } = ask;
  const { id, kind, joined, startsAt } = world.royale.lobby;
  const common = {
    active: true,
    lobby_id: id,
    lobby_join_purchase_type: kind,
    joined_lobby: joined.has(player),
    has_auto_start_time: true,
    game_start_ts: startsAt ?? (false as const),
    achievement_data: achievements(ask),
  };
  // A lobby of kind 'fp' has one flat price in credits and no experience table. Any other kind is
  // treated as staked with stamina and falls through to the record below.
  if (kind === 'fp') {
    return {
      ...common,
      fp_join_cost: JOIN_COST,
      is_main_event: 0,
      has_xp_payout: false,
      descriptions: ['A hundred go in. The last three share the prize pool.'],
    };
  }
  // Experience depends on the stake, so the table is keyed by stake first and by rank second. The
  // player's own stake is added only once they have joined; spreading false adds no key.
  return {
    ...common,
    is_main_event: 1,
    has_xp_payout: true,
    descriptions: ['A hundred go in. One comes out.'],
    all_xp_payouts_by_rank: Object.fromEntries(STAKES.map((stake) => [stake, payouts(stake)])),
    default_stamina_buy_in: '5',
    ...(joined.has(player) && { stamina_join_cost: String(joined.get(player)) }),
  };
}

/**
 * Kinds of reward that brought nothing keep their key with result false, so the client can read
 * every section without checking that it exists.
 */
function resultRecord({ picture }: PlayerAsk, result: Result) {
  const { rank, placed, kills, pinatas, credits, experience, item, cases } = result;
  return {
    player_stats: { rank, placed: Number(placed), player_kills: kills, pinata_kills: pinatas },
    payout_result: {
      ranked_fp: { result: credits > 0, quantity: credits },
      xp_payout: experience,
      ranked_items: item
        ? {
            result: true,
            name: item.name,
            image: picture(pictureOf(item)),
            attack: item.attack,
            defense: item.defense,
          }
        : { result: false },
      lootchests: {
        result: cases > 0,
        image: picture(CASES.relief.image),
        name: CASES.relief.name,
        quantity: cases,
      },
    },
  };
}

/** What the shop of a match sells: the money is taken here, the thing handed over on the match's own line. */
function buy(
  { world, player, args: [gameId] }: PlayerAsk,
  price: number,
  name: string,
  give: (fighter: Fighter) => void,
) {
  const seat = world.royale.find(player, gameId);
  // No seat and no lives left are refused alike, before any credits are touched.
  if (!seat?.fighter.lives) return refuse({ msg: 'This match is over for you.' });
  if (player.credits < price) return refuse({ msg: 'You have too few Relief Credits.' });
  player.spendCredits(price, name);
  // Only queued here, so the fighter is still unchanged when this request is answered. The
  // callback runs later and has to work on the fighter as it is by then.
  seat.fighter.owed.push(() => give(seat.fighter));
  return { sr: world.royale.admit(seat.fighter) };
}

/** Who has already played, before anybody joined. */
const earlier = (world: World): { name: string; kills: number; time: string }[] =>
  world.players
    .filter(({ isCast }) => isCast)
    .map(({ name }, index) => ({ name, kills: Math.floor(24 / (index + 1)), time: clock(140 - 5 * index) }));

export const royaleActions = answering<PlayerAsk>()({
  load_battle_royale(ask) {
    const { world, player } = ask;
    const { royale } = world;
    // A seat comes first: while the player has one, an older result stays unseen and waits for a
    // later load.
    const seat = royale.seatOf(player);
    const result = royale.results.get(player);
    const lobby_data = lobbyRecord(ask);
    if (seat) {
      const { entry } = seat.match;
      // Gives false in a match of the other kind and undefined without a stake; both end up as
      // xp_payouts false.
      const stake = entry.kind === 'stamina' && entry.stakes.get(player);
      return {
        is_in_game: true,
        sr: royale.admit(seat.fighter),
        cost_values: { ...PRICES, medkit_buy: 1, vitality_buy: 1, runaway: RUN },
        xp_payouts: stake ? payouts(stake) : false,
        lobby_data,
      };
    }
    if (!result || result.seen) return { is_in_game: false, lobby_data };
    // Marked as it is handed out, so the window with the result opens once and the next load
    // answers with the lobby alone.
    result.seen = true;
    return {
      is_in_game: false,
      lobby_data,
      payout_result: { show_modal: true, ...resultRecord(ask, result) },
    };
  },

  join_battle_royale_lobby(ask) {
    const { world, player, args } = ask;
    const { lobby } = world.royale;
    // Asking again while already in the lobby returns the record without a second payment.
    if (lobby.joined.has(player)) return lobbyRecord(ask);
    const turnAway = (msg: string) => ({ result: false as const, msg });
    if (world.royale.seatOf(player)) return turnAway('You are still in a match.');
    // A missing or unreadable stake becomes NaN, which is not above 0 and so counts as no stake.
    // With a stake of 5 in a credit lobby, or none in a stamina lobby, the two sides differ and
    // nothing is charged.
    const stake = Number(args[0]);
    // Whoever joins pays what they have seen.
    if ((lobby.kind === 'stamina') !== stake > 0)
      return turnAway('That match has begun. This is the next one.');
    if (lobby.kind === 'fp') {
      if (player.credits < JOIN_COST) return turnAway('You have too few Relief Credits to join.');
      player.spendCredits(JOIN_COST, 'battle_royale');
      world.royale.join(player, 0);
      return lobbyRecord(ask);
    }
    // Only the listed stakes have a payout table in the lobby's record, so other positive numbers
    // are turned away before stamina is spent.
    if (!STAKES.includes(stake)) return turnAway('Choose how much stamina you stake.');
    // Checks and pays in one step, so it has to come before the join.
    if (!player.stamina.spend(stake)) return turnAway(`You don't have ${stake} stamina to stake.`);
    world.royale.join(player, stake);
    return lobbyRecord(ask);
  },

  // The client sends the lobby it waits in. Once another lobby has taken its place the ids differ,
  // and that means the match has begun.
  battle_royale_lobby_poll: ({ world, args: [id] }) => ({ game_started: id !== world.royale.lobby.id }),

  get_battle_royale_lobby_leaderboard({ world }) {
    const { board } = world.royale;
    const last = board.map(({ who, kills, lived }) => ({
      name: who!.name,
      kills,
      time: clock(lived / 1000),
    }));
    // An empty board is filled from the cast, whose kills fall with their position: 24, 12, 8, 6
    // and so on.
    return { players: byRank(last.length > 0 ? last : earlier(world)) };
  },

  // Ranks 1 to 3 carry an item and credits, and seven empty records bring the table to ten ranks.
  // prizeFor must know an item for each of the first three.
  get_battle_royale_lobby_rewards: ({ picture }) => ({
    rewards: byRank([
      ...[75, 45, 30].map((quantity, index) => {
        const item = prizeFor(index + 1)!;
        return {
          ranked_items: { result: true, name: item.name, image: picture(pictureOf(item)) },
          ranked_fp: { result: true, quantity },
        };
      }),
      ...Array.from({ length: 7 }, () => ({})),
    ]),
  }),

  // A tab without an entry is answered with null. INFO stands further down, which works because it
  // is read only when the action runs.
  get_event_info: ({ args: [tab] }) => own(INFO, tab) ?? null,

  buy_medkit: (ask) =>
    buy(ask, PRICES.medkit, 'royale_medkit', (fighter) => {
      fighter.medkits += 1;
      fighter.medkitsBought += 1;
    }),
  buy_vitality_boost: (ask) =>
    buy(ask, PRICES.vitality, 'royale_boost', (fighter) => {
      fighter.boosts += 1;
    }),
  buy_repair: (ask) =>
    buy(ask, PRICES.repair, 'royale_repair', (fighter) => {
      // Looked up when the repair is handed over, so it finds what the fighter carries at that
      // moment.
      const item = fighter.find(ask.args[1] ?? '');
      if (item) item.durability = 100;
    }),

  payout_game_over_rewards(ask) {
    const result = ask.world.royale.results.get(ask.player);
    // The result must belong to the match that is asked about; one left from an earlier match is
    // refused too. It can be fetched repeatedly, as nothing is credited here.
    if (!result || result.match !== ask.args[0]) return refuse({ msg: 'This match still runs.' });
    result.seen = true;
    return resultRecord(ask, result);
  },

  /** Who still lives leaves their place open, and can come back to it. */
  leave_game({ world, player, args: [gameId] }) {
    const seat = world.royale.find(player, gameId);
    // A match that can't be found counts as done. A living fighter in a running match gets false,
    // and hasLeft stays untouched.
    const isDone = !seat || !seat.fighter.lives || seat.match.isOver;
    if (seat && isDone) seat.fighter.hasLeft = true;
    return { left_game_completely: isDone };
  },
});

/** A desk needn't wait for a full lobby, nor for the last of a hundred. */
export const royaleDeeds: Record<string, (world: World) => 'live' | undefined> = {
  'Royale: start now'(world) {
    const { royale, players } = world;
    const waits = royale.lobby.joined.size > 0;
    // If nobody waits for it, whoever is there is taken along, but out of no other match.
    const taken = players.filter(
      (player) => !waits && !player.isCast && world.isOnline(player) && !royale.seatOf(player),
    );
    // Joined with a stake of 5, but without the stamina payment that the join action asks for
    // first.
    for (const player of taken) royale.join(player, 5);
    royale.start();
    return taken.length > 0 ? undefined : 'live';
  },
  'Royale: end now'({ royale }) {
    for (const match of royale.matches) match.end();
    return 'live';
  },
};

const block = (id: string, header: string, message: string, ...list: string[]) => ({
  id,
  header,
  parts: [{ message, list: list.map((one) => ({ message: one })) }],
});

/**
 * The numbers in these texts are typed in, not derived. The cost of running away repeats RUN, for
 * one, and must be changed along with it.
 */
const INFO = {
  tutorial: {
    blocks: [
      block('join', 'Join', 'Pay your way in, and wait for the others. A match starts by itself.'),
      block(
        'fight',
        'Fight',
        'Choose somebody from the list, and hit them until they are gone.',
        'A skull marks those who have hit you.',
        'Whoever runs is out of reach for a few seconds.',
        'Piñatas hold loot, and never hit back.',
      ),
      block(
        'last',
        'Last',
        'Nobody waits for you to get better.',
        'Medkits bring back health, boosts bring back vitality.',
        'Weapons and armor wear out: change or repair them.',
      ),
    ],
  },
  rules: {
    event_name: 'Battle Royale',
    rows: [
      ['Players', '100'],
      ['Medkits to buy', '5'],
      ['Boosts to carry', '3'],
      ['Bag', '4 weapons, 4 armor'],
      ['Running away', '25 vitality'],
    ].map(([title, amount], index) => ({
      even: index % 2 === 1,
      cols: [{ title: title!, amount: amount! }],
    })),
  },
  about: {
    blocks: [
      block(
        'about',
        'The drop zone',
        'After the line was lost, the crates kept falling. A hundred go for them each time.',
      ),
      block('names', 'No names', 'Everybody is called Morvaine in there, and has a number.'),
    ],
  },
};
