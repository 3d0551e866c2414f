/*
 * Gathers the home screen and its side panels from many parts of the world: strength, running
 * events, location, missions and rewards. Most of it only reads, with helpers that each build one
 * section and handlers that merge them. A few rewards are handed out once, guarded by something
 * stored on the player: followed, upgraded and seasonReward. Loading the home screen is itself
 * such a case, since it uses up the notice about an upgraded account.
 */
import type { SocialPages } from '../../src/contract/shell';
import { arenaState } from '../world/arena';
import { canRaid } from '../world/bosses';
import { caseCount } from '../world/cases';
import { currentDay, hasCollected, midnightAfter } from '../world/daily_rewards';
import { eventState } from '../world/events';
import { isOpen, unlockLevel } from '../world/features';
import { rivalsOf } from '../world/fights';
import { countOf, incomeOf, strengthOf, upkeepOf } from '../world/goods';
import { jackpot } from '../world/lottery';
import { missionsOf } from '../world/missions';
import { placeOf, progress } from '../world/places';
import type { Player } from '../world/player';
import { squadLimit } from '../world/squad';
import type { World } from '../world/world';
import { UPGRADE_REWARD } from './account';
import { answering } from './answering';
import type { PlayerAsk } from './area';
import { calendarOf } from './daily_rewards';
import { factionAtHome } from './faction_records';
import { hasFreeTicket } from './lottery';
import { calendarAtHome } from './minigames';
import { greetings, promised } from './rewards';
import { saleBanner } from './store';

/**
 * The names that can earn a reward; anything else sent by the client is turned down.
 */
const SOCIAL = ['instagram', 'facebook', 'twitter'];
const FOLLOW_REWARD = 5;

function stats(player: Player) {
  // Totals from strengthOf, not the player's own attack and defense points.
  const { attack, defense } = strengthOf(player);
  return {
    income: incomeOf(player),
    upkeep: upkeepOf(player),
    max_hired: squadLimit(player),
    max_friend: squadLimit(player),
    hired_generals: player.hired,
    friend_generals: player.allies.length,
    total_attack: attack,
    total_defense: defense,
    rival_count: rivalsOf(player).length,
    battle_wins: player.fights.wins,
    battle_kills: player.fights.kills,
    inv_weapons: countOf(player, 'weapon'),
    inv_clan: player.allies.length + player.hired,
    inv_vehicles: countOf(player, 'vehicle'),
    inv_armour: countOf(player, 'armor'),
  };
}

/**
 * These keys are merged straight into the home data, so a new one must not clash with those of the
 * other sections.
 */
function running(world: World, player: Player) {
  // Time left is sent along with the active flag, so both come from the same look at the event.
  const blitz = eventState(world, 'blitz');
  const arena = arenaState(world);
  return {
    blitz: { is_active: blitz.active, time_left: blitz.left },
    battle_arena: {
      is_active: arena.active,
      locked: !isOpen('battle_arena', player),
      min_lvl: unlockLevel('battle_arena'),
      ts: arena.left,
    },
    calendar: { harvest: calendarAtHome({ world, player }) },
    lottery: {
      current_jackpot: jackpot(world),
      estimated_next_draw_in: eventState(world, 'lotteryDraw').left,
    },
    // It leads to the raids: beginners can wake none, and have other bosses to begin with.
    ...(eventState(world, 'raid').active && canRaid(player) && { raid_active: true }),
    battle_royale_enabled: true,
  };
}

function location(player: Player) {
  const place = placeOf(player);
  // done counts finished jobs: 5 of 12 leaves 7 remaining. The percentage is taken from progress
  // as it is and can't be assumed to be 5 / 12.
  const { done, percent } = progress(player, place);
  return {
    loc_name: place.name,
    loc_cnt: place.jobs.length,
    loc_complete: done,
    loc_remaining: place.jobs.length - done,
    loc_prog: percent,
  };
}

/**
 * Lists all networks, redeemed or not, with the same reward for each.
 */
const socialLinks = ({ followed }: Player): SocialPages =>
  Object.fromEntries(
    SOCIAL.map((name) => [name, { redeemed: followed.has(name), rewards: { fp: FOLLOW_REWARD } }]),
  );

/** The offer to make a safe account of a guest's. */
const accountLink = ({ email = '', emailPending }: Player) => ({
  can_upgrade: !emailPending,
  fp_reward: UPGRADE_REWARD,
  show_resend: emailPending,
  email,
  lock_email: emailPending,
});

/** Told once, when the player comes home with a safe account. */
function upgradeReward(player: Player) {
  // Read before it is cleared, so the first call returns the reward text and the next one
  // undefined. Calling this anywhere else would use up the notice before the home screen shows it.
  const { upgraded } = player;
  player.upgraded = false;
  return upgraded ? { rb_name: `${UPGRADE_REWARD} Relief Credits` } : undefined;
}

export const homeActions = answering<PlayerAsk>()({
  // Sections are spread in order, and a later key replaces an earlier one. The daily rewards come
  // last for that reason: they also set offline_achievements to undefined, overriding whatever was
  // spread before. They appear once the first midnight after the world's start has passed, if
  // today's reward is still open. The account link is offered while there is no email or it is
  // still pending.
  load_home_new: (ask) => {
    const { world, player } = ask;
    return {
      ...factionAtHome(ask),
      stats: stats(player),
      ...running(world, player),
      location: location(player),
      bosses_badge: isOpen('boss', player) ? '2' : '0',
      social_incentive: socialLinks(player),
      ...((!player.email || player.emailPending) && { link_state: accountLink(player) }),
      account_link_reward: upgradeReward(player),
      ...greetings(ask),
      ...promised(ask),
      // Whoever comes back on another day is greeted with it.
      ...(world.now() >= midnightAfter(world.started) &&
        !hasCollected(player) && { daily_rewards: calendarOf(ask), offline_achievements: undefined }),
    };
  },

  get_carousel_data(ask) {
    const { world, player, picture } = ask;
    // An inactive raid leaves its key out altogether, while the blitz is always sent with a flag.
    const raid = eventState(world, 'raid');
    const blitz = eventState(world, 'blitz');
    return {
      faction_quest: Boolean(player.faction?.quest),
      ...(raid.active && { raid: { raid_id: 3, time: raid.left } }),
      blitz: { is_active: blitz.active, time: blitz.left },
      starter: { txn: player.starterPackUntil > world.now(), discount_tag: picture('50_percent_off.png') },
      promo: saleBanner(ask),
      battle_arena: { locked: !isOpen('battle_arena', player) },
      // It never closes.
      battle_royale: { time: 1, show_timer: false },
    };
  },

  redeem_social_reward({ player, args: [name = ''] }) {
    // Due once per network. A second request changes nothing and answers with result false, though
    // the amount is still named.
    const due = SOCIAL.includes(name) && !player.followed.has(name);
    if (due) {
      // Noted before the links are built below, so the reply already shows this one as redeemed.
      player.followed.add(name);
      player.earnCredits(FOLLOW_REWARD);
    }
    return {
      social_incentive: socialLinks(player),
      redeem_result: { result: due, rewards: { fp: FOLLOW_REWARD } },
    };
  },

  // currentDay counts from 0, so the first day is sent as 1.
  get_goals_data: ({ world, player }) => ({
    rewards: {
      has_collected_today: hasCollected(player),
      days_current: currentDay(player) + 1,
      lottery_free_ticket: hasFreeTicket(world, player),
    },
    season: Boolean(player.seasonReward),
    daily_quest: missionsOf(player).active.length,
    loot_chest: caseCount(player),
  }),

  collect_faction_season_rewards({ player }) {
    // Keeps the reward at hand, since the player's copy is cleared before the reply is built.
    const { seasonReward } = player;
    if (!seasonReward) return { txn: false, msg: 'You have collected what the season brought.' };
    // Cleared so that a second request finds nothing to collect.
    player.seasonReward = undefined;
    // Both parts are paid as one sum: 40 and 25 make 65 experience.
    const xp = seasonReward.gp.reward + seasonReward.war.reward;
    player.learn(xp);
    return { txn: true, xp, ...seasonReward };
  },

  // A fixed list, the same for all players, which borrows location pictures as previews.
  load_tutorial: ({ picture }) => ({
    videos: [
      { id: 1, title: 'Your first outbreak', url: picture('location_1.png') },
      { id: 2, title: 'Growing a squad', url: picture('location_2.png') },
    ],
  }),
});
