import { framework } from '../plugins/framework';
import type { Views } from '../registry';

export type ViewKey = keyof Views;
export type ViewOf<K extends ViewKey> = Views[K];

/** The one view of a key, made when it is first asked for. */
export const findView = <K extends ViewKey>(key: K, options?: object): ViewOf<K> =>
  framework.getPersistentView(key, undefined, options);

/** A persistent view that already stands. None is made for the asking. */
export const standingView = <K extends ViewKey>(key: K): ViewOf<K> | false => framework.fetchView(key);
