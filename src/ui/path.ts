import type { Action, ActionPath } from '../contract';

/**
 * A request path. The action stands as written; the segments, which may come from links and chat, are encoded.
 * The server minds its slashes: an empty segment keeps its place, `path('do_load_raid', id, '')` ends with one.
 */
export const path = <Name extends Action>(action: Name, ...segments: (string | number)[]) =>
  join(action, segments) as ActionPath<Name>;

/** A way into the game for links that players pass on: `gameLink('boss/view', owner, boss)`. */
export const gameLink = (way: string, ...segments: (string | number)[]): string => join(way, segments);

/** Some paths are named by the server itself. Whoever follows one says which action it may be. */
export const servedPath = <Name extends Action>(path: string) => path as ActionPath<Name>;

/** Marks that the browser leaves as they are, though a server may read more into them. */
const hex = (mark: string): string => `%${mark.charCodeAt(0).toString(16).toUpperCase()}`;

function join(start: string, segments: (string | number)[]): string {
  const encoded = segments.map((segment) => {
    // A record of the server may lack it.
    if (segment == null) throw new TypeError(`${start} lacks a segment`);
    if (segment === '.' || segment === '..') throw new RangeError(`"${segment}" would leave ${start}`);
    return encodeURIComponent(segment).replace(/[!'()*]/g, hex);
  });
  return [start, ...encoded].join('/');
}
