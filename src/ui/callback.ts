import type { Callback } from '../framework/types';
import { framework } from '../plugins/framework';

/** A deferred call that belongs to no view. */
// biome-ignore lint/suspicious/noExplicitAny: a callback takes what its caller hands it
export const callback = (fn: (...args: any[]) => unknown, ...args: unknown[]): Callback =>
  framework.newCallback({ fn, scope: {}, args });
