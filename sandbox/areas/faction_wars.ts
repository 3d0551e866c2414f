/*
 * Answers the requests of the faction war screens: lobby, joining and leaving, fighting, healing,
 * target lists, profiles, rankings, refills and rewards. The rules of battle live in the war, side
 * and fighter objects of the world; the handlers here check whether an action is possible, call
 * those objects and shape the reply. A side is a faction's entry in one war and holds health that
 * its fighters share, while tokens and saved targets belong to a single fighter. Actions wrapped
 * in atWar run only for a fighter in an active war. Handlers that change something read the gauges
 * afterwards, so that the reply shows the new state.
 */
import { sentence } from '../sentence';
import {
  DIVISIONS,
  damageOf,
  type Fighter,
  HEALS,
  healOf,
  MIN_ACTIONS,
  REFILL,
  type Side,
  type War,
  warStrength,
} from '../world/faction_wars';
import type { Player } from '../world/player';
import { faceOf, grouped } from '../world/record';
import { DAY } from '../world/time';
import type { World } from '../world/world';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';
import { flagOf } from './faction_records';
import { NO_CREDITS } from './refills';
import { type Bracket, hand, meansOf, prizeOf } from './war_modes';

const NOBODY = { msg: 'Join a Faction first.' };
/**
 * Limits the groups of the leaderboard only. The player's own side is sent apart from them, so it
 * shows even below this rank.
 */
const MOST_RANKS = 100;
/**
 * Counted from the end of the war in which the rewards were earned.
 */
const REWARD_LASTS = 3 * DAY;

/**
 * Used both to pay out in rewardOf and to show the prizes in get_faction_war_rewards, so a change
 * here alters the two together.
 */
const OVERALL: Bracket[] = [
  { rank: 1, fp: 60, cash: 24, xp: 50 },
  { rank: 2, fp: 40, cash: 18, xp: 40 },
  { rank: 3, fp: 30, cash: 12, xp: 30 },
  { rank: 10, fp: 15, cash: 8, xp: 20 },
  { rank: 25, fp: 5, cash: 4, xp: 5 },
];
/** The stronger the division, the better. */
const divisionRewards = (division: number): Bracket[] => [
  { rank: 1, fp: 20 - 3 * division, cash: 10 - division, xp: 20 },
  { rank: 2, fp: 10 - division, cash: 6, xp: 15 },
  { rank: 3, cash: 4, xp: 5 },
  { rank: 8, xp: 3 },
];

/** What the last war gives to one who was in it; nothing once that is collected or has expired. */
function rewardOf({ wars: { last: war, current: next } }: World, player: Player) {
  // Rewards go by the player's own part in the last war. A faction that took part isn't enough.
  const fighter = war.fighter(player);
  // Who fights in the next one sees no lobby, and finds no way to it.
  const until = next.fighter(player) ? next.start : war.end + REWARD_LASTS;
  // Time left to collect. If the war ended two days ago, one day remains; for a player enrolled in
  // the next war the limit is the start of that war instead.
  const expires_in = until - war.now();
  // Exactly zero counts as expired. Not having fought, having collected and being too late all
  // look the same to the callers.
  if (!fighter || fighter.collected || expires_in <= 0) return undefined;
  const { side } = fighter;
  // The same ranking asked twice: without a division among all sides, with one only among the
  // sides of that division.
  const [rank, inDivision] = [war.rank(side), war.rank(side, side.division)];
  return {
    war_ts: war.start,
    rank,
    eligible: fighter.actions >= MIN_ACTIONS,
    expires_in,
    ...prizeOf(fighter, OVERALL, rank),
    division: {
      name: DIVISIONS[side.division]!,
      rank: inDivision,
      ...prizeOf(fighter, divisionRewards(side.division), inDivision),
    },
  };
}

const healthText = ({ health, maxHealth }: Side): string => `${grouped(health)}/${grouped(maxHealth)}`;

/** What changes with every attack, heal and refill. */
function gauges({ player, side, tokens }: Fighter) {
  // Health and points are those of the whole side, tokens those of this fighter. r_ts is false
  // while the side stands and the time of its return while it is down.
  return {
    ...meansOf(player),
    health: side.health,
    hp_string: healthText(side),
    max_health: side.maxHealth,
    r_ts: side.isDead && side.respawnsAt,
    tokens: tokens.value,
    tokens_max: tokens.max,
    token_ts: tokens.wait,
    war_points: grouped(side.total('points')),
  };
}

/**
 * Also answers players who don't fight; they get their own means without health or tokens. The two
 * encd_id codes come from the faction's side in each war, so one can be there although the player
 * hasn't enrolled.
 */
function header(ask: PlayerAsk) {
  const { current: war, last } = ask.world.wars;
  const fighter = war.fighter(ask.player);
  return {
    ...(fighter ? gauges(fighter) : meansOf(ask.player)),
    is_active: war.isActive,
    is_in: Boolean(fighter),
    time: war.left,
    w_ts: war.start,
    current_ts: war.start,
    last_war_ts: last.start,
    curr_encd_id: war.of(ask.player)?.code,
    last_encd_id: last.of(ask.player)?.code,
  };
}

/** Does what only those can do who are at war now. */
const atWar =
  <Done>(act: (ask: PlayerAsk, fighter: Fighter) => Done) =>
  (ask: PlayerAsk) => {
    // Looked up within the returned function, on each request. The outer function runs just once
    // for each action, when the table of actions is built.
    const war = ask.world.wars.current;
    const fighter = war.fighter(ask.player);
    if (war.isActive && fighter) return act(ask, fighter);
    // An active war that gets here has no fighter for this player, so the message depends on the
    // war alone.
    const msg = war.isActive ? "You aren't in this war." : 'This war is over.';
    // A war that is over, for all or for the player alone, has no health.
    return refuse({ msg, header: { health: false as const } });
  };

/** Tells who is down, or has nothing left to pay with. */
function inability(ask: PlayerAsk, fighter: Fighter, tokens: number, stamina = 0) {
  // Checks in a fixed order: side down, too few tokens, too little stamina. The first obstacle
  // gives the refusal, and undefined means that the action may go on. Nothing is spent here, so
  // callers must pay for themselves or leave it to the side. Stamina defaults to 0 for actions
  // that don't use any.
  const { side } = fighter;
  if (side.isDead) {
    return refuse({
      msg: 'Your Faction is down. Wait until it is back.',
      er_code: 4,
      r_ts: side.respawnsAt,
      header: gauges(fighter),
    });
  }
  if (fighter.tokens.value < tokens) {
    // The price and size of a refill go along with the refusal, so that the player can be offered
    // one on the spot.
    const refill = { refill_cost: REFILL.price, refill_amount: REFILL.tokens };
    return refuse({ msg: 'You are out of tokens.', er_code: '14', ...refill, header: gauges(fighter) });
  }
  if (ask.player.stamina.value < stamina) return refuse({ msg: 'You are too tired.', er_code: 15 });
  return undefined;
}

/**
 * The common core of a side wherever one is shown: in the fight list, the saved list and both
 * kinds of profile.
 */
const row = (side: Side, ask: PlayerAsk) => ({
  eu_id: side.code,
  alias: side.faction.name,
  img: flagOf(side.faction.flag, ask),
  div: DIVISIONS[side.division],
});

/**
 * Three cases give an empty list: no part in an active war, a side that is down, and no targets.
 * Only the second sets dead, which lets the reader tell it apart.
 */
function fightList(ask: PlayerAsk, refresh = false) {
  const war = ask.world.wars.current;
  const fighter = war.fighter(ask.player);
  if (!fighter || !war.isActive) return { is_empty: true };
  const { side } = fighter;
  if (side.isDead) return { dead: true, is_empty: true };
  // The refresh flag is handed on to the war, which picks the targets. That is the sole difference
  // between the two fight list actions.
  const targets = war.targets(fighter, refresh).map((target) => row(target, ask));
  return {
    is_empty: targets.length === 0,
    targets,
    rank_available: true,
    division_rank: war.rank(side, side.division),
    rank: war.rank(side),
  };
}

const totals = (side: Side) => ({
  war_points: grouped(side.total('points')),
  attacks: side.total('attacks'),
  wins: side.total('wins'),
  losses: side.total('losses'),
  kills: side.total('kills'),
  deaths: side.total('deaths'),
});

/**
 * What members see of their own side: beside the totals, the player's own strength and their
 * progress towards the actions that rewards require.
 */
function ownProfile(side: Side, ask: PlayerAsk) {
  const { player } = ask;
  const { war } = side;
  // A member of the faction who didn't enroll isn't among the fighters and counts as having done
  // nothing. The percentage below stops at 100 however many actions there are; were MIN_ACTIONS
  // 10, 7 actions would give 70 and 25 would give 100.
  const actions = side.fighters.get(player)?.actions ?? 0;
  const { attack, defense } = warStrength(player);
  return {
    ...row(side, ask),
    is_dead: side.isDead,
    division: DIVISIONS[side.division],
    hp_string: healthText(side),
    total_actions: String(actions),
    min_actions: MIN_ACTIONS,
    actions_comp: actions >= MIN_ACTIONS,
    actions_perc: Math.min(100, Math.floor((100 * actions) / MIN_ACTIONS)),
    self: {
      atk_str: grouped(attack),
      def_str: grouped(defense),
      dmg_perk: damageOf(player),
      heal_perk: healOf(player),
    },
    ...totals(side),
    division_rank: war.rank(side, side.division),
    rank: war.rank(side),
  };
}

function otherProfile(side: Side, ask: PlayerAsk) {
  // Taken from the war of the side shown, which may be a past one, so that the battles compared
  // belong to the same war.
  const own = side.war.of(ask.player);
  const battles = own?.battles.filter((battle) => battle.with === side) ?? [];
  // Counts battles from the player's side. killed says that the loser went down, so it is a kill
  // when won and a death when lost: two wins, one with a kill, and one loss with a kill give wins
  // 2, losses 1, kills 1, deaths 1.
  const count = (is: (battle: (typeof battles)[0]) => boolean) => battles.filter(is).length;
  return {
    ...row(side, ask),
    is_dead: side.isDead,
    ...totals(side),
    ...(own && {
      vs: {
        wins: count(({ won }) => won),
        losses: count(({ won }) => !won),
        kills: count(({ won, killed }) => won && killed),
        deaths: count(({ won, killed }) => !won && killed),
      },
    }),
    is_saved: own?.fighters.get(ask.player)?.saved.has(side) ?? false,
    g_id: side.faction.id,
  };
}

/** Both sides, as a fight has left them. */
const faceOff = (ask: PlayerAsk, { side, saved }: Fighter, target: Side) => ({
  our_img: flagOf(side.faction.flag, ask),
  our_alias: side.faction.name,
  our_div: DIVISIONS[side.division],
  our_hp: side.isDead ? 0 : side.health,
  our_max_hp: side.maxHealth,
  our_alive: !side.isDead,
  their_img: flagOf(target.faction.flag, ask),
  their_alias: target.faction.name,
  their_div: DIVISIONS[target.division],
  their_hp: target.isDead ? 0 : target.health,
  their_max_hp: target.maxHealth,
  their_kill_reward: target.killReward,
  is_saved: saved.has(target),
});

/**
 * No stamp means the current war. A stamp that fits no war can give undefined, which the callers
 * have to handle.
 */
const warNamed = ({ wars }: World, stamp?: string): War | undefined =>
  stamp === undefined ? wars.current : wars.named(stamp);

/**
 * The key is the name of the action. Handlers within atWar can rely on an active war and a
 * fighter; the others must check for these themselves where they matter.
 */
export const factionWarActions = answering<PlayerAsk>()({
  get_faction_war_header_data: header,

  get_faction_war_lobby_data({ world, player }) {
    const { current: war, last } = world.wars;
    // Comes from the last war, while most of this reply describes the current one. It is undefined
    // when there is nothing to collect, and then collect_data is left out.
    const reward = rewardOf(world, player);
    const enrolled = Boolean(war.fighter(player));
    // The faction's side in the last war, whether or not the player fought in it. So last_war_data
    // can appear without any reward.
    const before = last.of(player);
    return {
      response: {
        txn: true,
        current_data: {
          start_ts: war.start,
          end_ts: war.end,
          is_active: war.isActive,
          is_enrolled: enrolled,
          is_faction_enrolled: Boolean(war.of(player)),
          count: war.participants,
        },
        // Before the start, everybody can join who hasn't.
        ...((war.isActive || !player.faction) && {
          can_join: Boolean(player.faction) && !enrolled && war.takesMore,
        }),
        flags: { collect_pending: Boolean(reward), has_last_war: Boolean(before) },
        ...(reward && { collect_data: reward }),
        ...(before && {
          last_war_data: { rank: last.rank(before), w_ts: last.start },
        }),
      },
    };
  },

  do_join_faction_war({ world, player }) {
    // Whether it is too late is for takesMore to say. The handler doesn't ask whether the war has
    // begun, since the lobby offers joining during an active war too.
    const war = world.wars.current;
    if (!player.faction) return refuse(NOBODY);
    if (war.fighter(player)) return refuse({ msg: 'You are in this war already.' });
    if (!war.takesMore) return refuse({ msg: 'It is too late to join this war.' });
    war.join(player);
    return { response: { txn: true, msg: sentence`${player.faction.name} counts on you.` } };
  },

  do_leave_faction_war({ world, player }) {
    const war = world.wars.current;
    // Enrolment can be undone only before the start; from then on the fighter stays part of the
    // side.
    if (war.isActive) return { txn: false, msg: 'Nobody leaves a war that has begun.' };
    if (!war.fighter(player)) return { txn: false, msg: "You aren't in this war." };
    war.leave(player);
    return { txn: true, msg: 'You stay at home this time.' };
  },

  do_collect_faction_war({ world, player, args: [stamp] }) {
    const war = world.wars.last;
    // The stamp must be the start of the last war, so a request from a screen that shows an older
    // war collects nothing.
    const reward = stamp === String(war.start) && rewardOf(world, player);
    if (!reward) return refuse({ msg: 'These rewards are gone.' });
    // Refused without marking anything as collected; the lobby goes on showing the reward as not
    // eligible until it expires.
    if (!reward.eligible) return refuse({ msg: 'You did too little in that war.' });
    // rewardOf gave a reward, so the fighter exists. The mark is what makes the next request find
    // nothing, and without it the prizes could be collected again until they expire.
    war.fighter(player)!.collected = true;
    // The prize for the overall rank and the one for the rank in the division are both handed
    // over.
    for (const prize of [reward, reward.division]) hand(player, prize);
    return { response: { txn: true, msg: 'Well fought.' } };
  },

  get_faction_war_fight_list_data: (ask) => fightList(ask),
  get_faction_war_fight_list_data_refresh: (ask) => fightList(ask, true),

  get_faction_war_saved_list_data(ask) {
    // Works from a copy of the list and needs no active war. A player who isn't enrolled simply
    // has an empty list.
    const saved = [...(ask.world.wars.current.fighter(ask.player)?.saved ?? [])];
    return saved.length > 0
      ? { is_empty: false, targets: saved.map((side) => row(side, ask)) }
      : { is_empty: true };
  },

  do_save_war_target: atWar(({ args: [code] }, fighter) => {
    const { side } = fighter;
    // The code is looked up in the fighter's own war, and their own side is refused because it
    // can't be a target.
    const target = side.war.side(code);
    if (!target || target === side) return refuse({ msg: 'Nobody of that name is at war.' });
    fighter.saved.add(target);
    return { response: { txn: true, msg: 'Saved.' } };
  }),

  do_remove_war_target: atWar(({ args: [code] }, fighter) => {
    const target = fighter.side.war.side(code);
    // delete tells whether the target was on the list, so this one condition removes it and also
    // catches an unknown code or a target that was removed before.
    if (!target || !fighter.saved.delete(target))
      return refuse({ msg: "They aren't on your list any more." });
    return { response: { txn: true, msg: 'Removed.' } };
  }),

  do_attack_faction_war: atWar((ask, fighter) => {
    const { player, args } = ask;
    const { side } = fighter;
    const { war } = side;
    const target = war.side(args[0]);
    // Brings the request into 1 to 3 whole tokens: "2.7" gives 2, "9" gives 3, and "0", "-2", a
    // missing value or plain words give 1.
    const tokens = Math.min(3, Math.max(1, Math.floor(Number(args[1])) || 1));
    // The number of tokens is also the price in stamina, hence it is passed twice.
    const unable = inability(ask, fighter, tokens, tokens);
    if (unable) return unable;
    if (!target || target === side) return refuse({ msg: 'Nobody of that name is at war.', er_code: 7 });
    // The last check before payment. All refusals stand above the spending, so a refused attack
    // costs nothing.
    if (target.isDead) return refuse({ msg: sentence`${target.faction.name} is down already.`, er_code: 8 });
    fighter.tokens.spend(tokens);
    player.stamina.spend(tokens);
    // Settles the fight. The header and the view below must be built after it, as they read health
    // and points directly from the two sides.
    const { won, killed, points, experience, hurt } = war.clash(fighter, target, tokens);
    player.learn(experience);
    const { name } = target.faction;
    // The outer choice is who won, the inner key whether the loser went down. A win without a kill
    // picks "You won against"; a loss with one means that the player's own faction is down.
    const words = won
      ? { true: sentence`You brought ${name} down!`, false: sentence`You won against ${name}!` }
      : { true: sentence`${name} struck your Faction down!`, false: sentence`${name} held the line.` };
    // hurt, points and experience are the results of the clash, while stamina and token repeat the
    // price paid.
    return {
      response: {
        txn: true,
        msg: words[`${killed}`],
        header: gauges(fighter),
        view: faceOff(ask, fighter, target),
        data: {
          winner: won,
          kill_opp: won && killed,
          points,
          xp: experience,
          stamina: tokens,
          token: tokens,
          health_lost: hurt,
        },
      },
    };
  }),

  get_faction_war_heal_data({ world, player }) {
    const side = world.wars.current.of(player);
    if (!side) return null;
    // Only a wait that is still running is sent; at zero seconds the field is left out. This
    // action isn't bound to an active war, so the data can be read before the start too.
    const { left, seconds } = side.heals;
    return {
      health: side.health,
      max_health: side.maxHealth,
      heals: left,
      max_heals: HEALS.most,
      ...(seconds > 0 && { seconds_left: seconds }),
    };
  },

  do_heal_faction_war: atWar((ask, fighter) => {
    const { side } = fighter;
    // Healing asks for one token and no stamina.
    const unable = inability(ask, fighter, 1);
    if (unable) return unable;
    // Full health and exhausted medics are refused before side.heal is called, so neither uses up
    // a heal.
    if (side.health === side.maxHealth) return refuse({ msg: 'Your Faction is in full health.', er_code: 9 });
    if (side.heals.left === 0) return refuse({ msg: 'The medics need a rest.', er_code: 10 });
    // The amount healed comes from the side, but the 2 points and 1 token in the reply are fixed
    // numbers and have to be kept in step with it by hand.
    const health_gained = side.heal(fighter);
    return {
      response: {
        txn: true,
        msg: 'Your Faction feels better.',
        header: gauges(fighter),
        data: { health_gained, points: 2, token: 1 },
      },
    };
  }),

  get_faction_war_profile(ask) {
    const { world, player, args } = ask;
    const [code, stamp] = args;
    const war = warNamed(world, stamp);
    // Without a code the player's own side is shown. An unknown war and an unknown side both end
    // in the same refusal.
    const side = code ? war?.side(code) : war?.of(player);
    if (!side) return refuse({ msg: 'Nobody of that name was at war.' });
    const own = side.faction === player.faction;
    return { response: { txn: true, data: own ? ownProfile(side, ask) : otherProfile(side, ask) } };
  },

  get_faction_war_member_list_data({ world, player, args }) {
    const side = warNamed(world, args[0])?.of(player);
    // Spread into a new array, so that sorting it leaves the side's own order of fighters alone.
    // No such war and no side in it give an empty array as well.
    const fighters = [...(side?.fighters.values() ?? [])];
    if (fighters.length === 0) return { is_empty: true };
    fighters.sort((one, other) => other.score.points - one.score.points);
    return {
      is_empty: false,
      members: fighters.map(({ player: member, score, tokens }, index) => ({
        num: index + 1,
        u_id: member.id,
        alias: member.name,
        skills: member.attack + member.defense,
        tokens: tokens.value,
        ...score,
      })),
    };
  },

  get_faction_war_feed(ask) {
    const { world, player, args } = ask;
    const war = warNamed(world, args[0]);
    const battles = war?.of(player)?.battles ?? [];
    const saved = war?.fighter(player)?.saved;
    // result_id joins two facts in one number: 1 is a win, 2 a win with a kill, 3 a loss, 4 a loss
    // with a kill.
    return {
      active: Boolean(war?.isActive),
      is_empty: battles.length === 0,
      messages: battles.map(({ with: other, at, began, won, killed }) => ({
        feed_ts: at,
        result_id: won ? 1 + Number(killed) : 3 + Number(killed),
        did_initiate: Number(began),
        attacker_eu_id: other.code,
        attacker_img: flagOf(other.faction.flag, ask),
        attacker_alias: other.faction.name,
        is_saved: saved?.has(other) ?? false,
      })),
    };
  },

  get_faction_war_leaderboard({ world, player, args: [stamp, , kind, number] }) {
    const war = world.wars.named(stamp);
    if (!war) return { groups: [] };
    // Undefined ranks all sides together; any kind other than "division" leads there.
    const division = kind === 'division' ? Number(number) : undefined;
    const sides = war.ranking(division);
    // The rank is the place in the list just fetched, so on a division's board it counts within
    // that division. Side objects are matched by identity.
    const line = (side: Side) => ({
      rank: sides.indexOf(side) + 1,
      alias: side.faction.name,
      eu_id: side.code,
      war_points: grouped(side.total('points')),
    });
    // Shown only if the side is part of this ranking: on the board of another division the
    // player's own line is missing.
    const own = war.of(player);
    return {
      ...(own && sides.includes(own) && { logged_in_group: line(own) }),
      groups: sides.slice(0, MOST_RANKS).map(line),
    };
  },

  // A missing or unreadable number falls back to division 0. There the first place gives fp 20 and
  // cash 10; in division 2 it gives fp 14 and cash 8.
  get_faction_war_rewards: ({ args: [kind, number] }) => ({
    rewards: kind === 'division' ? divisionRewards(Number(number) || 0) : OVERALL,
  }),

  do_refill_war_tokens: (ask) => {
    const { world, player, args } = ask;
    const war = world.wars.current;
    const side = war.of(player);
    // Tokens can be bought for somebody else by naming them. Without a name the buyer receives
    // them.
    const receiver = args[0] ? world.player(args[0]) : player;
    // The receiver must fight on the side of the buyer's faction, but the buyer needn't be a
    // fighter.
    const fighter = receiver && side?.fighters.get(receiver);
    if (!war.isActive || !side || !fighter) return refuse({ msg: 'Only those who are at war need tokens.' });
    const whose = receiver === player ? 'You have' : sentence`${receiver.name} has`;
    // A refill is given whole or not at all. If it held 5 tokens and the most were 10, a fighter
    // with 6 would be refused and one with 5 filled up exactly.
    if (fighter.tokens.value + REFILL.tokens > fighter.tokens.max) {
      return refuse({ msg: `${whose} enough tokens.` });
    }
    if (player.credits < REFILL.price) return refuse({ msg: NO_CREDITS, insufficient_funds: 1 });
    // The buyer pays, while the tokens and the count of refills go to the receiver.
    player.spendCredits(REFILL.price, 'war_tokens');
    fighter.tokens.gain(REFILL.tokens);
    fighter.score.refills += 1;
    // The header is about the buyer, who may not be fighting and then has no gauges to show.
    const own = side.fighters.get(player);
    return {
      response: {
        txn: true,
        msg: `${whose} ${REFILL.tokens} more tokens.`,
        header: own ? gauges(own) : meansOf(player),
        data: { u_id: receiver.id, token: REFILL.tokens },
      },
    };
  },

  load_user_data({ world, picture, args: [id] }) {
    const shown = world.player(id);
    if (!shown) return null;
    const { id: u_id, name, level: lvl } = shown;
    return { user: { u_id, src: picture(faceOf(shown)), name, lvl } };
  },
});
