import type { KeyObject } from 'node:crypto';
import { mkdir, readdir, readFile, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { AppConfig } from '../src/app/config/app_config';
import { isNewer, releaseFolder } from '../src/framework/release_list';
import { layOutRelease, publicHalf } from './lay_out_release';

const TARGETS = ['ios', 'android', 'amazon-fireos'];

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
  if (key.asymmetricKeyDetails?.namedCurve !== 'prime256v1') {
    throw new Error('Phones accept no such key: it has to be on the curve prime256v1');
  }
  const read = (path: string) => readFile(join(built, path), 'utf8');
  if (!(await read('scripts/all.min.js')).includes(publicHalf(key))) {
    throw new Error(
      `Nothing was laid out: phones with this build would accept no release that this key signs. Put the key's
public half into src/app/config/deployment.json, and build the app anew, for the stores too:

  "release_key": "${publicHalf(key)}"
`,
    );
  }
  for (const running of [AppConfig.version, ...(await standing(out))]) {
    if (isNewer(version, running)) continue;
    throw new Error(
      `Nothing was laid out: phones that run ${running} would never install ${version}. The version has to rise, and its last number too.`,
    );
  }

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

/** The versions that were laid out before. */
async function standing(out: string): Promise<string[]> {
  const folders = TARGETS.map((target) => releaseFolder({ target, env: AppConfig.env, version: '' }));
  const versions = folders.map((folder) => readdir(join(out, folder)).catch(() => []));
  return (await Promise.all(versions)).flat();
}
