/**
 * A request path. The action stands as written; the segments, which may come from links and chat, are encoded.
 * The server minds its slashes: an empty segment keeps its place, `path('do_load_raid', id, '')` ends with one.
 */
export function path(action: string, ...segments: (string | number)[]): string {
  const encoded = segments.map((segment) => {
    if (segment === '.' || segment === '..') throw new RangeError(`"${segment}" would leave ${action}`);
    return encodeURIComponent(segment);
  });
  return [action, ...encoded].join('/');
}
