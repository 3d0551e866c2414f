import { generateKeyPairSync } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { layOutRelease, publicHalf } from '../scripts/lay_out_release';
import { AppConfig } from '../src/app/config/app_config';
import type { LaidOut } from './laid_out';
import { localise } from './localise';

/** Releases for phones that renew their content over the air. */
export interface ContentServer {
  /** The public half of the key that signs the releases; the served configuration carries it. */
  releaseKey: string;
  /** The newest content version. */
  current(target: string): string;
  /** Makes a new release of the built folder as it stands now, or of what `change` makes of its files. */
  publish(change?: Change): void;
  /**
   * A file of a release by its path, such as `ios/prod/3.17.0.1/js/framework.js`.
   * `origin` is the address that it was asked by: a release is localised before it is signed.
   */
  read(path: string, origin: string): Promise<string | undefined>;
}

type Change = (path: string, text: string) => string;

/**
 * `dir` is the built folder that releases are made of, but for the first, if one is `laidOut`. The key lives as long as
 * the sandbox.
 */
export async function openContent(dir: string, laidOut?: LaidOut): Promise<ContentServer> {
  const key = generateKeyPairSync('ec', { namedCurve: 'P-256' }).privateKey;
  const releaseKey = publicHalf(key);
  const releases = new Map<string, Promise<Map<string, string>>>();
  let newest = laidOut?.version ?? AppConfig.version;
  let changed: Change = (_path, text) => text;

  return {
    releaseKey,
    current: () => newest,
    publish(change = (_path, text) => text) {
      changed = change;
      newest = newest.replace(/\d+$/, (last) => String(Number(last) + 1));
    },
    async read(path, origin) {
      const [target = '', env = '', version = '', ...file] = path.split('/');
      const name = [origin, target, env, version].join(' ');
      // An older release keeps the files that it was made of.
      if (version === newest && !releases.has(name)) {
        const files = version === laidOut?.version ? laidOut.files.get(target) : undefined;
        const built = async (part: string) => {
          const text = files?.get(part) ?? (await readFile(join(dir, part), 'utf8'));
          return localise(changed(part, text), origin, releaseKey);
        };
        releases.set(name, layOutRelease(built, { target, env, version }, key));
      }
      return (await releases.get(name))?.get(file.join('/'));
    },
  };
}
