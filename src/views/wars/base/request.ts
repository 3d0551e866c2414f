import { path } from '../../../ui/path';

/** The path of a mode's action: one that is about nothing in particular ends with its slash. */
export const request = (action: string, ...segments: (string | number)[]): string =>
  segments.length > 0 ? path(action, ...segments) : `${action}/`;
