import type { Form } from '../form';
import type { Player } from '../world/player';
import type { Picture } from '../world/record';
import type { World } from '../world/world';

/** A request to the game server: `do_quest/101` is the action `do_quest` with the argument `101`. */
export interface Ask {
  world: World;
  /** The part of the address that names the client: `web`, `ios`, `and`, `amz`. */
  platform: string;
  args: string[];
  form: Form;
  picture: Picture;
}

export interface PlayerAsk extends Ask {
  player: Player;
}

/** The answer's own fields; the common ones (`user`, `signed_request`) are added to it. */
export type Answer = Record<string, unknown>;

export type Actions<A> = Record<string, (ask: A) => Answer>;
