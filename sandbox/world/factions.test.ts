/*
 * Checks that renewing a faction's quests puts fresh copies in place, so a finished quest that a
 * member still holds isn't reset.
 */
import { expect, test } from 'vitest';
import { renewQuests } from './factions';
import { DAY } from './time';
import { World } from './world';

test('each event begins its quests anew, and what the last one brought is still there to collect', () => {
  const world = new World();
  const player = world.accounts.find('player@morvaine.test')!;
  const wardens = player.faction!;
  const done = wardens.quest!;
  // One step short: the outbreak below finishes it, while the fight before it is the wrong unit.
  done.done = done.goal - 1;
  player.helpFaction('Fights');
  expect(player.questsToCollect).toEqual([]);
  player.helpFaction('Outbreaks');
  world.skip(4 * DAY);
  renewQuests(world);
  expect(wardens.quests.map((quest) => [quest.done, quest.locked])).toEqual([
    [0, false],
    [0, true],
    [0, true],
  ]);
  expect(player.questsToCollect).toEqual([done]);
});
