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

/** How most actions say no. */
export const refuse = <Why extends object>(why: Why) => ({ response: { txn: false as const, ...why } });

/**
 * They answer with their own fields; the common ones (`user`, `signed_request`) are added. What doesn't exist is
 * answered with null, where nothing else says no.
 */
export type Actions<A> = Record<string, (ask: A) => object | null>;

/** What all of the lists hold together. */
type Joined<List> = (List extends unknown ? (list: List) => void : never) extends (list: infer All) => void
  ? All
  : never;

/** Joins the actions of several files. Of two answers to one action the last would win unseen: none starts. */
export function eachOnce<Lists extends Record<string, object>>(lists: Lists): Joined<Lists[keyof Lists]> {
  const files = new Map<string, string>();
  for (const [file, list] of Object.entries(lists)) {
    for (const action of Object.keys(list)) {
      const other = files.get(action);
      if (other) throw new Error(`${action} is answered twice: by ${other} and by ${file}`);
      files.set(action, file);
    }
  }
  return Object.assign({}, ...Object.values(lists));
}
