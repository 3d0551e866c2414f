import { join } from 'node:path';

/** From the lowest to the highest. */
const FLOORS = ['plugins', 'ui', 'app', 'views'];
/** Types are gone at run time. */
const IMPORT = /^(?:import|export) (?!type\b)[\w\s{},*]*? from '(\.[^']+)'/gm;

const floorOf = (path: string): number => FLOORS.indexOf(path.split('/')[0]!);

const importsOf = (file: string, code: string): string[] =>
  [...code.matchAll(IMPORT)].map(([, path]) => join(file, '..', path!));

/** Imports run one way: a circle may start with half of its names undefined. */
export const findUpwardImports = (scripts: Map<string, string>): string[] =>
  [...scripts].flatMap(([file, code]) =>
    importsOf(file, code)
      .filter((path) => floorOf(file) >= 0 && floorOf(path) > floorOf(file))
      .map((path) => `${file}: imports ${path}, which stands above it`),
  );

/** Within one floor, too. */
export function findCircles(scripts: Map<string, string>): string[] {
  const circles: string[] = [];
  const walked = new Set<string>();
  const walk = (file: string, road: string[]): void => {
    if (road.includes(file)) circles.push([...road.slice(road.indexOf(file)), file].join(' imports '));
    if (walked.has(file)) return;
    walked.add(file);
    for (const path of importsOf(file, scripts.get(file)!)) {
      const next = [`${path}.ts`, `${path}/index.ts`].find((script) => scripts.has(script));
      if (next) walk(next, [...road, file]);
    }
  };
  for (const file of scripts.keys()) walk(file, []);
  return circles;
}
