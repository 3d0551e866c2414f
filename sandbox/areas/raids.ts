/*
 * Answers what a player does around raids: collecting bounties, playing for a team, claiming the
 * rewards of an event, reading the leaderboard, and spending tokens or credits. Each action checks
 * its conditions first, then changes the player's raid state, and builds its answer last, so that
 * the lists it returns show the new state. What has been paid is remembered in counters and flags
 * on the player, which keep a repeated request from paying again. Team checkpoints are collected
 * by their own action, while the pay for goals and places is claimed after the event has ended.
 */
import { own } from '../own';
import { addTo } from '../world/counts';
import { eventState } from '../world/events';
import { type Item, pictureOf } from '../world/goods';
import type { Player } from '../world/player';
import {
  type Bounty,
  bounties,
  checkpoints,
  PASS_COST,
  placesOf,
  RANKED,
  raidGoods,
  ranking,
  TIERS,
  teams,
  tokenBoosts,
} from '../world/raids';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';
import { bossList } from './bosses';
import {
  bountyList,
  CATEGORIES,
  gamesRecord,
  goalsReached,
  keyRecords,
  LEFTOVER_WORTH,
  NOT_YET,
  placesState,
  reached,
  shopRecord,
} from './raid_records';

/** What a good place brings, in credits. */
const PLACE = 5;
/**
 * Used both for announcing the prizes and for reporting a payout, so a change of PLACE reaches the
 * two screens and the credits together.
 */
const placeReward = { item_group: [], other_rewards: [{ qty: PLACE, name: 'RC' }] };
const LEADERS = { title: 'Leaderboard Rewards', level_tier: 'Levels 15 to 60', boss_name: 'Causeway' };
const PAGE = 12;

function give(player: Player, { id }: Item): void {
  addTo(player.items, id);
}

export const raidActions = answering<PlayerAsk>()({
  raid_bounty_collect({ player, args: [type = ''], picture }) {
    const bounty = own(bounties, type);
    // The number of tiers collected so far is also the index of the next one: with 0 collected,
    // goals[0] is the goal to reach.
    const tier = player.raids.collected[type as Bounty];
    const goal = bounty?.goals[tier];
    // A missing goal means an unknown type or that the last tier has been collected; both end
    // here, before anything is counted or given.
    if (!goal || player.raids.done[type as Bounty] < goal) {
      return { result: { txn: false, msg: 'There is nothing to collect here.' } };
    }
    const item = bounty.rewards[tier]!;
    // The constant tier keeps its old value, so the answer below names the tier just paid and not
    // the next one.
    player.raids.collected[type as Bounty] += 1;
    give(player, item);
    return {
      result: {
        txn: true,
        msg: `${bounty.title}: ${TIERS[tier]} bounty collected!`,
        tier: TIERS[tier]!,
        reward_data: { image: picture(pictureOf(item)), attack: item.attack, defense: item.defense },
      },
      raid_bounty: bountyList(player),
    };
  },

  get_raid_games: (ask) => gamesRecord(ask),

  raid_games_join_team(ask) {
    const { raids } = ask.player;
    const team = Number(ask.args[0]);
    // Hides the imported refuse within this action, because its answer carries result and msg at
    // the top level.
    const refuse = (msg: string) => ({ result: false as const, msg });
    // A missing or non-numeric argument becomes NaN, finds no team and is refused here.
    if (!teams[team]) return refuse('Nobody knows that team.');
    if (team === raids.team) return refuse('You are on that team already.');
    if (team === 0) return refuse('This team is full.');
    if (raids.team !== undefined && !raids.switchesLeft) return refuse("You can't switch again.");
    // Must run before the team is overwritten: somebody without a team joins for nothing, and only
    // a change uses up a switch.
    if (raids.team !== undefined) raids.switchesLeft -= 1;
    raids.team = team;
    return { result: true, raid_games: gamesRecord(ask) };
  },

  raid_games_collect_rewards(ask) {
    const { world, player, picture } = ask;
    const { raids } = player;
    const done = raids.team === undefined ? 0 : reached(world, raids.team);
    // The count belongs to the player and not to the team. With 2 collected and a new team at
    // checkpoint 1, slice(2, 1) is empty; once that team reaches 3, slice(2, 3) brings the third
    // reward.
    const fresh = checkpoints.slice(raids.checkpointsCollected, done);
    raids.checkpointsCollected += fresh.length;
    for (const { item } of fresh) give(player, item);
    return {
      raid_games: gamesRecord(ask),
      rewards: fresh.map(({ item }) => ({
        reward_data: {
          qty: 1,
          title: item.name,
          image: picture(pictureOf(item)),
          stats: { atk: item.attack, def: item.defense },
        },
      })),
    };
  },

  get_raid_games_help_modal: () => ({
    help_lang: {
      bullets: [
        'Join one of five teams.',
        'Each attack, heal and kill in a raid counts for your team.',
        'Every checkpoint that your team reaches brings a reward to all of it.',
      ],
    },
  }),

  collect_raid_event({ world, player }) {
    // Open only between events, since the goals can still change while one is running.
    if (eventState(world, 'raid').active) return refuse({ msg: NOT_YET });
    if (player.raids.rewardCollected) return refuse({ msg: 'You have collected this already.' });
    player.raids.rewardCollected = true;
    // The goals are those of the whole world, so the player's own share in them plays no part
    // here.
    const goals = goalsReached(world);
    for (const { item } of goals) give(player, item);
    return {
      completed_checkpoints: goals.length,
      collect: { other_rewards: goals.map(({ item }) => ({ qty: 1, name: item.name })) },
    };
  },

  get_raid_leader_reward_info: () => ({
    lang: LEADERS,
    collect: Object.values(CATEGORIES).map((cat_title) => ({
      cat_title,
      rank: [`1-${RANKED.places}`],
      rewards: placeReward,
    })),
  }),

  payout_raid_lb_ach(ask) {
    const { player } = ask;
    // Added before the reset; a second call adds 0 and changes nothing.
    player.raids.medalsTaken += player.raids.medals;
    player.raids.medals = 0;
    return bossList(ask, 'raid');
  },

  get_raid_leaderboard({ world, args: [boss = '', key = 'attack', page = '1'] }) {
    // An unknown category falls back to attack instead of failing.
    const category = (own(CATEGORIES, key) ? key : 'attack') as Bounty;
    const all = ranking(world, category);
    // Text, an empty value and 0 become page 1 through the fallback, negative numbers through the
    // maximum.
    const number = Math.max(1, Number(page) || 1);
    // Page 2 takes the places from 12 up to, but not including, 24. With 25 players ranked it
    // offers page 3 as well, since 25 is more than 24.
    const rows = all.slice((number - 1) * PAGE, number * PAGE);
    return {
      leaderboard: {
        boss_id: boss,
        boss_name: 'Spider of the Causeway',
        lb_key: category,
        lb_categories: Object.entries(CATEGORIES).map(([name, label]) => ({
          key: name,
          label,
          active: name === category,
          is_three_cat: true,
          boss_id: boss,
        })),
        data: rows.map(({ rank, player: { id, name }, score }) => ({
          rank,
          user_id: id,
          alias: name,
          score,
        })),
        ...(number > 1 && { last_page: number - 1 }),
        ...(all.length > number * PAGE && { next_page: number + 1 }),
      },
    };
  },

  collect_raid_leaderboard(ask) {
    const { world, player } = ask;
    const state = placesState(ask);
    // The state brings its own message, so the refusal says why nothing can be collected.
    if (!state.txn) return refuse({ msg: state.msg });
    const won = placesOf(world, player);
    player.raids.placesCollected = true;
    // Paid by the number of places won: two categories bring 10 credits, none brings 0.
    player.earnCredits(PLACE * won.length);
    return {
      lang: LEADERS,
      collect: won.map(({ category, rank }) => ({
        cat_title: CATEGORIES[category],
        rank,
        rewards: placeReward,
      })),
    };
  },

  turn_in_raid_keys({ player }) {
    // Worked out before the leftovers are cleared, as the answer reports it too.
    const xp = player.raids.leftovers * LEFTOVER_WORTH;
    if (!xp) return { response: { txn: false, msg: 'You have no keys left over.' } };
    player.raids.leftovers = 0;
    player.learn(xp);
    return { raid: { xp } };
  },

  get_raid_boss_key_progress: (ask) => ({
    image: ask.picture('bosses/the_drowned_choir.png'),
    name: 'The Drowned Choir',
    own_all: ask.player.raids.hasAllKeys,
    ...keyRecords(ask),
  }),

  buy_raid_pass(ask) {
    const { player } = ask;
    if (player.raids.hasPass) return { response: { txn: false, msg: 'You hold a pass already.' } };
    // Having exactly the price is enough.
    if (player.credits < PASS_COST) return { response: { txn: false, msg: 'You do not have enough RC.' } };
    player.spendCredits(PASS_COST, 'raid_pass');
    player.raids.hasPass = true;
    return bossList(ask, 'raid');
  },

  raid_shop_purchase(ask) {
    const { world, player, args } = ask;
    const { raids } = player;
    if (!eventState(world, 'raid').active) return refuse({ msg: 'The shop has closed with the event.' });
    const [type, id] = args;
    const boost = type === 'boost' ? tokenBoosts[Number(id) - 1] : undefined;
    // Ids start at 1 and run on through the groups of goods: if the first group held three, id 4
    // would be the first of the second group. Any type other than boost is looked up here.
    const good = type === 'boost' ? undefined : raidGoods.flat()[Number(id) - 1];
    const cost = (boost ?? good)?.cost;
    // A good can be bought once until the set of purchases is emptied; boosts aren't held back by
    // it.
    if (good && raids.bought.has(good.item.id))
      return { response: { txn: false, msg: 'You have bought this already.' } };
    // An unknown id has no cost and is refused with the same words.
    if (!cost || raids.tokens < cost)
      return { response: { txn: false, msg: 'You need more tokens for that.' } };
    raids.tokens -= cost;
    // A running boost is prolonged, a lapsed one starts from now. With 10 minutes left, buying 30
    // makes 40; without the maximum, the time since an old boost ran out would be lost.
    if (boost) raids.boostUntil = Math.max(raids.boostUntil, player.now()) + boost.minutes * 60;
    if (good) {
      raids.bought.add(good.item.id);
      give(player, good.item);
    }
    return { raid_shop: shopRecord(ask) };
  },
});
