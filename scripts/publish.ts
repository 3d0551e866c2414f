import type { KeyObject } from 'node:crypto';
import { mkdir, readdir, readFile, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { AppConfig } from '../src/app/config/app_config';
import { releaseFolder } from '../src/framework/release_list';
import { layOutRelease, publicHalf } from './lay_out_release';
import { Mistake } from './mistake';
import { isVersion } from './version';

export const TARGETS = ['ios', 'android', 'amazon-fireos'];

/**
 * Lays the built folder out for the content server, once for each target, and tells where. Refuses whatever phones
 * would never install, or would install as their last release.
 */
export async function publish(
  version: string,
  built: string,
  out: string,
  key: KeyObject,
): Promise<string[]> {
  checkKey(key);
  checkName(version, await standing(out));

  const read = (path: string) => readFile(join(built, path), 'utf8');
  const files: [path: string, content: string][] = [];
  const releases = TARGETS.map((target) => ({ target, env: AppConfig.env, version }));
  for (const name of releases) {
    const release = await layOutRelease(read, name, key);
    for (const [path, content] of release) files.push([join(out, releaseFolder(name), path), content]);
  }
  for (const [path, content] of files) {
    await mkdir(dirname(path), { recursive: true });
    await writeFile(path, content);
  }
  return releases.map((name) => join(out, releaseFolder(name)));
}

function checkKey(key: KeyObject): void {
  if (key.asymmetricKeyDetails?.namedCurve !== 'prime256v1') {
    throw new Mistake(
      'Phones accept no such key: it has to be on the curve prime256v1, as docs/shipping.md makes it',
    );
  }
  const { release_key } = AppConfig.deployment_settings;
  if (release_key === publicHalf(key)) return;
  if (release_key) {
    throw new Mistake(`Nothing was laid out: RELEASE_KEY and release_key in src/app/config/deployment.json are two different keys.
Phones in the field take only the old one, which their app was built with. Sign with it, and let release_key name it.`);
  }
  throw new Mistake(`Nothing was laid out yet: no app knows this key. Put its public half into src/app/config/deployment.json,
and build the apps with it before they leave for the stores:

  "release_key": "${publicHalf(key)}"
`);
}

/** Phones tell what is news by the last number, whichever app they run: so it rises over all of them. */
function checkName(version: string, before: string[]): void {
  const app = appOf(AppConfig.version);
  const next = Math.max(...[AppConfig.version, ...before].map(lastNumber)) + 1;
  if (appOf(version) !== app) {
    throw new Mistake(`Nothing was laid out: these are the sources of the app ${app}, whose next release is ${app}.${next}.
To release ${version}, check out what the app ${appOf(version)} was made of.`);
  }
  if (lastNumber(version) < next) {
    throw new Mistake(`Nothing was laid out: phones would never install ${version}. The last number has to rise with each release,
also with one for an older app. The next is ${app}.${next}.`);
  }
}

/** A release is for the app whose first three numbers it shares. */
export const appOf = (version: string): string => version.replace(/\.\d+$/, '');
const lastNumber = (version: string): number => Number(/\d+$/.exec(version));

/** The versions that were laid out before. */
async function standing(out: string): Promise<string[]> {
  const folders = TARGETS.map((target) => releaseFolder({ target, env: AppConfig.env, version: '' }));
  const versions = folders.map((folder) => readdir(join(out, folder)).catch(() => []));
  return (await Promise.all(versions)).flat().filter(isVersion);
}
