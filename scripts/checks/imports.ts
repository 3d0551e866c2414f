import { join } from 'node:path';

/** From the lowest to the highest. */
const FLOORS = ['plugins', 'ui', 'app', 'views'];
/** Types are gone at run time. */
const IMPORT = /^import (?!type\b)[^;]*? from '(\.[^']+)'/gm;

const floorOf = (path: string): number => FLOORS.indexOf(path.split('/')[0]!);

/** Imports run one way: a circle may start with half of its names undefined. */
export const findUpwardImports = (scripts: Map<string, string>): string[] =>
  [...scripts].flatMap(([file, code]) =>
    [...code.matchAll(IMPORT)]
      .map(([, path]) => join(file, '..', path!))
      .filter((path) => floorOf(file) >= 0 && floorOf(path) > floorOf(file))
      .map((path) => `${file}: imports ${path}, which stands above it`),
  );
