import { framework } from '../plugins/framework';
import type { SharedObjects, Views } from '../registry';

/**
 * Screens are built one by one, and each asks for others by name. What isn't registered yet opens nothing:
 * no request, no frame, no mark that it was shown. One log line tells.
 */
export function registered(className: string | undefined): boolean {
  if (className && typeof framework.parseNameSpaces(className) === 'function') return true;
  framework.log(`DrovekMobile :: ${className} isn't part of this build`);
  return false;
}

// biome-ignore lint/suspicious/noExplicitAny: a view that isn't built yet has no type
type Found<K, Known> = K extends keyof Known ? Known[K] : any;

/** Views that others lead to already and that aren't built yet. */
type Unbuilt = 'faction_wars_view' | 'promo_view';

export type ViewKey = keyof Views | Unbuilt;
export type ViewOf<K extends string> = Found<K, Views>;

/** A persistent view that may not be built yet: made when it is, else false. */
export function findView<K extends ViewKey>(key: K, options?: object): ViewOf<K> | false {
  const className = globalThis.persistent_views[key];
  return (
    registered(className ?? key) && framework.getPersistentView(key as never, className as never, options)
  );
}

/** A persistent view that already stands. None is made for the asking, and none is missed. */
export function standingView<K extends ViewKey>(key: K): ViewOf<K> | false {
  return framework.fetchView(key as never);
}

/** A shared object that may not be built yet. */
export function findObject<K extends string>(key: K, className: string): Found<K, SharedObjects> | false {
  return registered(className) && framework.fetchObject(key as never, className as never);
}
