import { canBoost } from './boosts';
import { oneOf } from './dice';
import { shareEarnings } from './earnings';
import { fight } from './fights';
import { canGift, giftFor, give } from './gifts';
import { happen } from './happenings';
import { placeOf } from './places';
import type { Player } from './player';
import type { World } from './world';

const favours: ((world: World, ally: Player, player: Player) => void)[] = [
  (world, ally, player) => canGift(world, ally, player) && give(world, ally, player, giftFor(ally, player)),
  (world, ally, player) =>
    canBoost(world, ally, player, 1) && happen(world, 'boost', ally, player, { boost: 1 }),
  (world, ally, player) =>
    canBoost(world, ally, player, 2) && happen(world, 'boost', ally, player, { boost: 2 }),
  (world, ally) => shareEarnings(world, ally, ally.level * 200),
];

/** The world goes on: an ally does the player a favour or asks for one, or somebody attacks or writes. */
export function bringNews(world: World, player: Player): void {
  const someone = (people: Player[]) =>
    oneOf(
      people.filter(({ isCast }) => isCast),
      world.random,
    );
  const ally = someone(player.allies);
  const rival = someone([...player.rivals.keys()]);
  // Nobody comes back to the game and finds themselves dead.
  const isFit = !player.stage && player.health.value > player.health.max / 2;
  const news = [
    () => ally && oneOf(favours, world.random)!(world, ally, player),
    () => ally && callForHelp(world, ally),
    () => rival && isFit && fight(world, rival, player),
    () => ally && world.letters.chat(ally, player),
  ];
  oneOf(news, world.random)!();
}

/** With one of the outbreaks where they are. */
export function callForHelp(world: World, player: Player): void {
  const { id } = oneOf(placeOf(player).jobs, world.random)!;
  happen(world, 'help_wanted', player, undefined, { job: id, helpers: [] });
}
