import type { Action } from '../../../contract';
import { path } from '../../../ui/path';

/** The path of a mode's action: one that is about nothing in particular ends with its slash. */
export const request = <Name extends Action>(action: Name, ...segments: (string | number)[]) =>
  segments.length > 0 ? path(action, ...segments) : (`${action}/` as const);
