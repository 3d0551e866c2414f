import { framework } from '../plugins/framework';
import { callback } from './callback';

/**
 * Has the back button close something before it leaves the screen. Whatever closes it otherwise says so with
 * `resetSoftContext`, or the next press would do nothing.
 */
export function closeOnBack(name: string, close: () => unknown): void {
  const context = framework.fetchObject('context');
  if (context) context.setSoftContext(name, callback(close));
}
