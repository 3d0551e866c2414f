/*
 * Plays server messages against the state of a match and checks the state that comes out. `begun`
 * builds a connected match through the same `getGameStateResponse` that the game uses; the tests
 * then feed it diffs, kills or the passing of time. The message functions return new states and
 * leave the old one as it was, so one match can serve several branches of a test. Where `toBe`
 * compares objects, the point is that an untouched part remains the very same object.
 */
import { describe, expect, test } from 'vitest';
import type {
  MatchDiff,
  MatchGear,
  MatchPlayer,
  MatchState,
  MatchTarget,
} from '../../../contract/royale_match';
import { isStocked, type Match, messages, neighbour, newMatch, passed, select } from './match';
import { inventory, player } from './test_bed';

/**
 * Fixed time and luck make results exact: moments count from 1,000, and a piñata's place in the
 * list can be foretold.
 */
const chance = { now: 1_000, random: () => 0.5 };
const costs = { medkit: 2, medkit_buy: 1, vitality: 1, vitality_buy: 1, repair: 1, runaway: 25 };
const target = (id: string, health = 50, isPinata = false): MatchTarget => ({
  id,
  health,
  healthPercent: health,
  isPinata,
  isEvading: false,
});
const left = (activePlayers: number) => ({ activePlayers, totalPlayers: 100 });
const state = (
  targets: MatchTarget[],
  fields?: Partial<MatchPlayer>,
  startTimeRemaining = 0,
): MatchState => ({
  player: player(fields),
  fightList: { ...left(90), targets, targetsNumHash: { a: 7 } },
  startTimeRemaining,
});

function begun(...told: Parameters<typeof state>): Match {
  // A hundred ranks, paid from '100' for the first down to '1' for the last.
  const payouts = Object.fromEntries(Array.from({ length: 100 }, (_, rank) => [rank + 1, `${100 - rank}`]));
  return messages.getGameStateResponse(newMatch(costs, payouts), state(...told), chance);
}
const ids = ({ rows }: Match) => rows.map(({ id }) => id).join('');

test('the first target that lives is selected, and a new line keeps the choice', () => {
  const match = begun([target('a', 0), target('b'), target('c')]);
  // 'a' has no health and can't be hit, so the choice falls on 'b'. With no start time remaining,
  // `beginsAt` stays undefined.
  expect(match).toMatchObject({ selected: 'b', connected: true, beginsAt: undefined });
  expect(match.rows[0]).toMatchObject({ label: 7 });
  const again = state([target('b'), target('c')]);
  expect(messages.getGameStateResponse(select(match, 'c'), again, chance).selected).toBe('c');
});

test('a match begins with whatever is known, and what the news leave out stays', () => {
  const vitals = { health: 80, maxHealth: 100, vitality: 50, maxVitality: 50 };
  const least = { player: { id: 'me', ...vitals, medkitCount: 0, vitalityBoost: 0 } };
  const fightList = { ...left(90), targets: [target('a')] };
  const match = messages.getGameStateResponse(newMatch(costs, false), { ...least, fightList }, chance);
  expect(match).toMatchObject({ connected: true, selected: 'a', player: { killedPlayerData: [] } });
  // The caps weren't told. An unknown cap must not count as reached, or the goods would seem sold
  // out from the start.
  expect([isStocked(match, 'medkit'), isStocked(match, 'vitality')]).toEqual([false, false]);

  const change = (diff: MatchDiff, before = match) => messages.gameStateDiff(before, diff, chance);
  const currentWeapon = { id: 'axe' } as MatchGear;
  const running = change({
    player: { inventory: { currentWeapon, evading: { state: 1, timeRemaining: 900 } } },
  });
  // This inventory says nothing of evading, so the old record stays the same object and the end of
  // the run remains at 1,000 + 900. Null targets and a null pool change nothing.
  const hurt = change(
    { player: { health: 20, inventory: { weapons: [] } }, targets: null, pool: null },
    running,
  );
  expect(hurt).toMatchObject({ runEndsAt: 1_900, player: { ...vitals, health: 20 }, pool: 0 });
  expect(hurt.player!.inventory).toMatchObject({ currentWeapon, evading: { state: 1 } });
  // Null, unlike silence, clears: the vehicle becomes an empty record and the run goes back to
  // state 0.
  const onFoot = change({ player: { inventory: { currentVehicle: null, evading: null } } }, running);
  expect(onFoot.player!.inventory).toMatchObject({ currentVehicle: {}, evading: { state: 0 } });
  expect(change({ player: null, targets: [target('a', 5)] }).rows[0]).toMatchObject({ health: 5 });
  expect(messages.playerKilledResponse(match, { id: 'a', isPinata: false }, chance).rows[0]!.loot).toEqual({
    items: 0,
    medkits: 0,
    lootchests: 0,
  });
});

test('a prize pool that is told before the state of the match stays', () => {
  // Before the player is known a diff gives its pool and nothing else; target 'a' is dropped, as
  // the full state brings its own list.
  const early = messages.gameStateDiff(newMatch(costs, false), { pool: 40, targets: [target('a')] }, chance);
  expect(early.rows).toEqual([]);
  const match = messages.getGameStateResponse(early, state([target('b')]), chance);
  expect([match.pool, ids(match)]).toEqual([40, 'b']);
});

test('after a broken line everybody stands where they stood', () => {
  const match = begun([target('a'), target('b'), target('c')]);
  // Told as p, c, a. The known ones go back to their old places 0 and 2, and the newcomer 'p' gets
  // place 3, behind them all.
  const again = state(['p', 'c', 'a'].map((id) => target(id)));
  expect(ids(messages.getGameStateResponse(match, again, chance))).toBe('acp');
});

describe('when the selected target falls, the next is', () => {
  const rows = [target('a'), target('b'), target('c'), target('d')];
  // 'c' has 'b' right above it. 'a' has nobody above, so the search turns downwards.
  test.each([
    ['c', 'b'],
    ['a', 'b'],
  ])('after %s: %s', (fallen, next) => {
    const match = select(begun(rows), fallen);
    // A target that falls by another's hand leaves the list at once; one that the player killed
    // keeps its place as a row with loot.
    const gone = messages.gameStateDiff(match, { targets: [target(fallen, 0)] }, chance);
    expect(gone.selected).toBe(next);
    expect(ids(gone)).toBe('abcd'.replace(fallen, ''));
    const killed = messages.playerKilledResponse(
      match,
      { id: fallen, isPinata: false, rewards: { items: [1], medkits: 2, lootchests: 0 } },
      chance,
    );
    expect(killed.selected).toBe(next);
    expect(ids(killed)).toBe('abcd');
    // What the others say of somebody whom the player has killed comes too late.
    const late = messages.gameStateDiff(killed, { targets: [target(fallen, 0)] }, chance);
    expect(late.rows).toEqual(killed.rows);
    expect(killed.rows.find(({ id }) => id === fallen)?.loot).toEqual({
      items: 1,
      medkits: 2,
      lootchests: 0,
    });
  });
});

test('only a piñata joins a list that stands', () => {
  const match = begun([target('a'), target('b')]);
  // 'x' is no piñata and 'q' has no health, so 'p' alone may join. It goes in at 1 + floor(0.5 ×
  // 2) = 2, the end of the list; the 1 keeps the first place from being taken. An empty list takes
  // nobody.
  const diff = {
    targets: [target('x'), target('p', 40, true), target('q', 0, true)],
  };
  expect(ids(messages.gameStateDiff(match, diff, chance))).toBe('abp');
  expect(ids(messages.gameStateDiff(begun([]), diff, chance))).toBe('');
});

test('a message leaves alone what it says nothing about', () => {
  const match = begun([target('a'), target('b')]);
  const next = messages.gameStateDiff(match, { targets: [target('b', 20)] }, chance);
  expect(next.rows[0]).toBe(match.rows[0]);
  expect(next.rows[1]).toMatchObject({ health: 20, healthPercent: 20 });
  expect(next.player).toBe(match.player);
  const hit = messages.gameStateDiff(match, { player: player({ health: 50 }) }, chance);
  // The rows are copied only if a rival mark differs, so a mere change of health hands back the
  // same array.
  expect(hit.rows).toBe(match.rows);
  const marked = messages.gameStateDiff(match, { player: player({ rivalList: ['b'] }) }, chance);
  expect(marked.rows.map((row) => !row.loot && Boolean(row.isRival))).toEqual([false, true]);
});

test('the fight begins by the clock, or with the first news of it', () => {
  const match = begun([target('a')], {}, 5_000);
  // Told as 5,000 ms remaining at 1,000, hence 6,000. The fight begins at that very moment, and a
  // millisecond earlier `passed` returns the same object.
  expect(match.beginsAt).toBe(6_000);
  expect(passed(match, 5_999)).toBe(match);
  expect(passed(match, 6_000).beginsAt).toBeUndefined();
  // A diff means that the fight is on, even if what it says changes nothing.
  expect(messages.gameStateDiff(match, { pool: 0 }, chance).beginsAt).toBeUndefined();
});

test('the payout stays where the player fell', () => {
  const match = begun([target('a')]);
  // While the player lives, the rank follows the number of the living. After the fall it stays at
  // the last one, 90, though `alive` goes on to 60.
  expect(messages.targetKilledResponse(match, left(60), chance).rank).toBe(60);
  const fallen = messages.gameStateDiff(match, { player: player({ health: 0 }) }, chance);
  expect(messages.targetKilledResponse(fallen, left(60), chance)).toMatchObject({ rank: 90, alive: 60 });
});

test('a panel closes once it has nothing more to sell, the run begins, or the rest after it is over', () => {
  const full = { medKitsPurchased: 5, medkitPurchaseCap: 5 };
  // One medkit short of the cap, so the next diff reaches it and closes the panel.
  const match: Match = { ...begun([], { ...full, medKitsPurchased: 4 }), panel: 'medkit' };
  expect(messages.gameStateDiff(match, { player: player(full) }, chance).panel).toBeUndefined();
  // Here the cap was reached before. Reaching it closes a panel, having reached it doesn't, so one
  // opened later stays open.
  const opened: Match = { ...begun([], full), panel: 'medkit' };
  expect(messages.gameStateDiff(opened, { player: player(full) }, chance).panel).toBe('medkit');

  const running = { player: player({ inventory: inventory(1, 3_000) }) };
  const ran = messages.gameStateDiff({ ...match, panel: 'runaway' }, running, chance);
  expect(ran.panel).toBeUndefined();
  // The same rule holds for the run: a panel opened while it is under way isn't closed by further
  // news of it.
  expect(messages.gameStateDiff({ ...ran, panel: 'runaway' }, running, chance).panel).toBe('runaway');

  const resting = player({ inventory: inventory(2, 3_000) });
  const run = messages.gameStateDiff({ ...match, panel: 'runaway' }, { player: resting }, chance);
  // The rest ends at 1,000 + 3,000, and from that moment on the panel closes by the clock alone,
  // without a message.
  expect(passed(run, 3_999).panel).toBe('runaway');
  expect(passed(run, 4_000).panel).toBeUndefined();
  expect(messages.gameStateDiff(run, { player: player({ health: 0 }) }, chance).panel).toBeUndefined();
});

test('steps skip whoever is down, and end at the ends', () => {
  const rows = [target('a'), target('b'), target('c')];
  const match = messages.playerKilledResponse(
    select(begun(rows), 'a'),
    { id: 'b', isPinata: false, rewards: { items: [], medkits: 0, lootchests: 0 } },
    chance,
  );
  // The killed 'b' still stands between the two, but is stepped over; above 'a' there is nobody.
  expect([neighbour(match, 1), neighbour(match, -1)]).toEqual(['c', undefined]);
  expect(select(match, 'b').selected).toBe('a');
  // Killed at 1,000, the row keeps its loot in view for 3,000 ms and is gone at 4,000.
  expect(passed(match, 3_999)).toBe(match);
  expect(ids(passed(match, 4_000))).toBe('ac');
});
