/*
 * Plays raid events in a simulated world and checks that rewards arrive once and start over with
 * the next event. One player acts through the raid actions, while a helper moves the world's clock
 * and then settles the raids. Gains are measured by comparing the player's items with a copy made
 * earlier, so a test has to take that copy before the step it wants to measure.
 */
import { expect, test } from 'vitest';
import type { BossList } from '../../src/contract/bosses';
import { itemBy } from '../world/goods';
import type { Player } from '../world/player';
import { checkpoints, countRaid, settleRaids } from '../world/raids';
import { DAY, HOUR } from '../world/time';
import { World } from '../world/world';
import { bossList } from './bosses';
import { raidActions } from './raids';

function enter() {
  const world = new World();
  const rook = world.accounts.find('player@morvaine.test')!;
  const asks = (...args: string[]) => ({
    world,
    player: rook,
    args,
    form: {},
    platform: 'web',
    picture: (name: string) => name,
  });
  // The clock has to move first, so that settling works with the new hour.
  const pass = (seconds: number) => {
    world.skip(seconds);
    settleRaids(world);
  };
  return { world, rook, asks, pass };
}

/** What has come in since, by name. */
const gained = ({ items }: Player, before: Map<string, number>) =>
  [...items].flatMap(([id, count]) => Array(count - (before.get(id) ?? 0)).fill(itemBy(id).name)).sort();

test('each checkpoint of a team brings a reward of its own, and brings it once', () => {
  const { rook, asks, pass } = enter();
  const before = new Map(rook.items);
  const told: string[] = [];
  const collect = () => {
    const { rewards } = raidActions.raid_games_collect_rewards(asks());
    told.push(...rewards.map(({ reward_data }) => reward_data.title));
  };
  raidActions.raid_games_join_team(asks('3'));
  collect();
  pass(16 * HOUR);
  collect();
  // The others are behind, and what was collected stays so.
  raidActions.raid_games_join_team(asks('4'));
  collect();
  pass(3 * HOUR);
  collect();
  // Compared before any sorting: the rewards must come in the order of the checkpoints.
  expect(told).toEqual(checkpoints.map(({ item }) => item.name));
  // sort() changes told itself, which is why the check of the order stands above this one.
  expect(gained(rook, before)).toEqual(told.sort());
});

test('each event pays what it has promised, once, and all begins anew with the next', () => {
  const { world, rook, asks, pass } = enter();
  // The medals expected at the start of each round: unlike the team and the purchases, they carry
  // over and grow from 2 to 3.
  for (const medals of [2, 3]) {
    const anew = { team: undefined, checkpointsCollected: 0, medals, bought: new Set() };
    expect(rook.raids).toMatchObject(anew);
    for (let blows = 0; blows < 400; blows += 1) countRaid(world, rook, 'attack');
    raidActions.raid_games_join_team(asks('3'));
    raidActions.raid_shop_purchase(asks('item', '1'));
    expect(raidActions.raid_bounty_collect(asks('attack')).result).toMatchObject({ tier: 'bronze' });
    for (const early of [
      raidActions.collect_raid_event(asks()),
      raidActions.collect_raid_leaderboard(asks()),
    ])
      expect(early).toMatchObject({ response: { txn: false } });

    pass(DAY);
    const { totalizer, leaderboard, event_reward }: BossList = bossList(asks(), 'raid');
    expect([event_reward?.can_collect, leaderboard?.collect_status?.txn]).toEqual([true, true]);
    const promised = totalizer!.past_checkpoints!.map(({ reward_title }) => reward_title);
    // Copied after the bounty and the purchase, so that their items don't count as pay of the
    // event.
    const [items, credits] = [new Map(rook.items), rook.credits];
    // The second time must bring nothing, or the totals below would be too high.
    for (let times = 0; times < 2; times += 1) {
      raidActions.collect_raid_event(asks());
      raidActions.collect_raid_leaderboard(asks());
    }
    expect(gained(rook, items)).toEqual(promised.sort());
    expect(promised).toHaveLength(3);
    // One place pays 5 credits; paid twice, it would be 10.
    expect(rook.credits).toBe(credits + 5);
    pass(DAY);
  }
});
