import { royaleDeeds } from './areas/royale';
import { arenaDeeds } from './world/arena';
import { DAY, HOUR } from './world/time';
import type { World } from './world/world';

/**
 * What a hand at the desk can bring about in the world, by the label of its button. An area adds its own here:
 * `...arenaDeeds`. The page starts anew to show it, unless the deed gives 'live': then the game hears of it by itself.
 */
export const deeds: Record<string, (world: World) => unknown> = {
  'An hour later': (world) => world.skip(HOUR),
  'A day later': (world) => world.skip(DAY),
  ...arenaDeeds,
  ...royaleDeeds,
  'Faction war: start soon': ({ wars }) => wars.nearStart(),
  'Faction war: end soon': ({ wars }) => wars.nearEnd(),
  'Season: end soon': ({ seasons }) => seasons.nearEnd(),
};
