/*
 * Tests boss battles through the actions that players call, each case in a world of its own. The
 * setup gives a player, one of their allies, a maker of requests and a way to wake a battle
 * directly; the tests then set health, damage or party by hand to reach the state they need. They
 * check the shares of a reward, the finds that are promised against those received, calls for help
 * and healing in a raid.
 */
import { expect, test } from 'vitest';
import type { AnswerTo } from '../../src/contract';
import type { BossRewards } from '../../src/contract/bosses';
import { listOf } from '../../src/plugins/given';
import { BossBattle, bossKinds } from '../world/bosses';
import type { Player } from '../world/player';
import { World } from '../world/world';
import { bossTalkActions } from './boss_talk';
import { bossActions } from './bosses';

const ferryman = bossKinds.find(({ name }) => name === 'The Ferryman')!;
const spider = bossKinds.find(({ name }) => name === 'Spider of the Causeway')!;

function enter() {
  const world = new World();
  const rook = world.accounts.find('player@morvaine.test')!;
  const asks = (player: Player, ...args: unknown[]) => ({
    world,
    player,
    args: args.map(String),
    form: {},
    platform: 'web',
    picture: (name: string) => name,
  });
  // Puts the battle straight into the world, past the level and key checks that starting one
  // through the actions would make.
  const wake = (kind = ferryman) => {
    const battle = new BossBattle(kind, rook, world.now());
    world.bosses.push(battle);
    return battle;
  };
  // Object.assign changes the ally in place and returns the same object, so the world sees the new
  // level too.
  return { rook, ally: Object.assign(rook.allies[0]!, { level: 30 }), asks, wake };
}

// A damage of undefined keeps the player out of the damage map, which isn't the same as standing
// there with 0. For a helper 450 damage earns the whole reward here, so 45 earns 0.1 of it.
test.each([
  ['who woke it and struck once', 'rook', 1, 1],
  ['who woke it and never struck', 'rook', 0, 0],
  ['a helper who did a twentieth', 'ally', 450, 1],
  ['a helper who did a tenth of that', 'ally', 45, 0.1],
  ['somebody who only came to look', 'ally', undefined, 0],
] as const)('of the reward for a boss, %s gets their part', (_who, name, damage, share) => {
  const { asks, wake, ...people } = enter();
  const battle = wake();
  const player = people[name];
  if (damage !== undefined) battle.damage.set(player, damage);
  battle.health = 0;
  const { cash } = player;
  const { response } = bossActions.do_collect_boss_new(asks(player, ferryman.id, people.rook.id));
  expect(Boolean(response.txn)).toBe(share > 0);
  expect(player.cash - cash).toBe(ferryman.cash * share);
  // Nothing waits there any more, and it can be woken again.
  const listed = bossActions.load_bosses_new(asks(player, 'coop')).bosses;
  expect(listed.filter(({ id }) => id === ferryman.id).map(({ action }) => action)).toEqual(['start']);
});

test.each([ferryman, spider])('$name loses all that is listed, and nothing else', (kind) => {
  const { rook, asks, wake } = enter();
  const listed = new Set<string>();
  const lost = new Set<string>();
  // Finds come by chance, so many rounds are needed before each listed item can be expected to
  // have turned up.
  for (let round = 0; round < 60; round += 1) {
    const battle = wake(kind);
    const which = [kind.id, rook.id, battle.started] as const;
    // These four and the blow struck below stay short of the eight actions at which a superior
    // find is certain, so a raid's reward can come from either list.
    for (let blow = 0; blow < 4; blow += 1) battle.count(rook, battle.started, {});
    const promised: BossRewards = bossTalkActions.do_get_boss_rewards(asks(rook, rook.id, kind.id));
    for (const item of [promised.random_drop_invt, promised.random_drop_invt_common].flatMap(listOf))
      if ('name' in item) listed.add(item.name!);
    // With 1 health left the next blow ends the battle, and its reward can be collected in the
    // same round. The gauges are filled again because the rounds before have used them.
    battle.health = 1;
    rook.stamina.fill();
    rook.health.fill();
    const struck: AnswerTo<'do_attack_boss_new'> = bossActions.do_attack_boss_new(asks(rook, ...which, 1));
    const { response } = bossActions.do_collect_boss_new(asks(rook, ...which));
    const drops = struck.response?.txn ? struck.response.inv_out : [];
    for (const { name } of [drops, response.inv_out].flatMap(listOf)) lost.add(name);
  }
  expect(lost).toEqual(listed);
});

test('a call reaches the allies, and opens the battle that runs', () => {
  const { rook, ally, asks, wake } = enter();
  // Two battles with the same boss and owner: the request gives no start time, so it has to find
  // the later one.
  const [dead, running] = [wake(), wake()];
  dead.health = 0;
  const before = ally.notifications.feed_count ?? 0;
  bossActions.do_boss_request_help(asks(rook, ferryman.id, 0));
  expect([dead.isPublic, running.isPublic]).toEqual([false, true]);
  expect(ally.notifications.feed_count).toBe(before + 1);
  // Now both are beaten, and there is no battle left to call anybody to.
  running.health = 0;
  expect(bossActions.do_boss_request_help(asks(rook, ferryman.id, 0)).response.txn).toBe(false);
});

test('a heal in a raid brings the experience that it tells of', () => {
  const { rook, asks, wake } = enter();
  const battle = wake(spider);
  // Leaves room below the party's maximum, or the heal would be cut short of the 60 that 10 energy
  // brings.
  battle.party = 1_000;
  const { experience } = rook;
  const { response } = bossActions.do_raid_heal(asks(rook, spider.id, rook.id, battle.started, 10));
  expect(response).toMatchObject({ txn: true, heal: 60, xp: 10 });
  expect(rook.experience).toBe(experience + 10);
});
