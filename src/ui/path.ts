/** It carries its action, by which the request finds the type of the answer. */
export type Path<Name extends string> = Name | `${Name}/${string}`;

/**
 * A request path. The action stands as written; the segments, which may come from links and chat, are encoded.
 * The server minds its slashes: an empty segment keeps its place, `path('do_load_raid', id, '')` ends with one.
 */
export function path<Name extends string>(action: Name, ...segments: (string | number)[]): Path<Name> {
  const encoded = segments.map((segment) => {
    // A record of the server may lack it.
    if (segment == null) throw new TypeError(`${action} lacks a segment`);
    if (segment === '.' || segment === '..') throw new RangeError(`"${segment}" would leave ${action}`);
    return encodeURIComponent(segment);
  });
  return [action, ...encoded].join('/') as Path<Name>;
}
