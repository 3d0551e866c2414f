import type { Flag } from '../../../contract/values';
import type { FightSides } from '../../../contract/wars';
import { type Count, integer, percentOf } from '../../../ui/numbers';
import { notDenied, trueLike } from '../../../ui/outcome';
import type { HeaderFields } from './header_record';

/** Both sides, as far as anybody knows them. */
export type Sides = Partial<FightSides>;

const share = (health?: Count, most?: Count): number | undefined =>
  health === undefined ? undefined : percentOf(integer(health) ?? 0, integer(most) ?? 0);

/** How much health both sides have left, in percent. */
export const healthLeft = ({ our_hp, our_max_hp, their_hp, their_max_hp }: Sides) => ({
  ours: share(our_hp, our_max_hp),
  theirs: share(their_hp, their_max_hp),
});

/** The own side as a header would tell it: that of an attack may leave out what it hasn't changed. */
export const ownFigures = ({ our_hp, our_max_hp, our_alive }: FightSides): HeaderFields => ({
  health: our_hp,
  max_health: our_max_hp,
  dead: !notDenied(our_alive),
});

/** What an attack came to. */
export function outcomeOf(data: { winner: Flag; kill_opp?: Flag }) {
  const won = trueLike(data.winner);
  return {
    won,
    picture: won ? (trueLike(data.kill_opp) ? 'death_blow' : 'you_win') : 'you_lose',
    sound: won ? 'battle_win' : 'battle_loss',
  };
}
