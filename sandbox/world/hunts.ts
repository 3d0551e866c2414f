import { BossBattle, type BossKind, bossKinds, hit, NORMAL } from './bosses';
import { oneOf } from './dice';
import type { Player } from './player';
import type { World } from './world';

/** What people wake by themselves: one raid and one boss for a squad stand open at any time. */
const HUNTED: BossKind[] = bossKinds.filter(({ name }) =>
  ['Spider of the Causeway', 'Brute of Gate Nine'].includes(name),
);
/** How often somebody strikes when they could. */
const EAGER = 0.25;
const CARE = 0.5;

/** Wakes what nobody fights, and tells who has done so. */
export function wakeBosses(world: World, people: Player[]): BossBattle[] {
  const now = world.now();
  const missing = HUNTED.filter(
    (kind) =>
      !world.bosses.some(
        (battle) => battle.kind === kind && people.includes(battle.owner) && !battle.isOver(now),
      ),
  );
  return missing.flatMap((kind) => {
    const able = people.filter(({ level }) => level >= kind.level);
    // Those whom a player knows.
    const friends = able.filter(({ allies }) => allies.some((ally) => !people.includes(ally)));
    const from = friends.length > 0 ? friends : able;
    const owner = oneOf(from, world.random);
    if (!owner) return [];
    const battle = new BossBattle(kind, owner, now);
    battle.isPublic = true;
    world.bosses.push(battle);
    return battle;
  });
}

/** People strike now and then where bosses stand open, and keep the party of a raid on its feet. */
export function fightBosses(world: World, people: Player[]): void {
  const now = world.now();
  for (const battle of world.bosses) {
    if (!people.includes(battle.owner) || battle.isOver(now) || world.random() > EAGER) continue;
    if (battle.party < battle.maxParty * CARE) battle.party = battle.maxParty;
    const fighter = oneOf(people, world.random)!;
    const { hurt, partyLoss } = hit(world, battle, fighter, NORMAL.max);
    battle.count(fighter, now, { taken: hurt + partyLoss });
  }
}
