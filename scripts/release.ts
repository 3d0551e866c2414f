import { createPrivateKey, createPublicKey, type KeyObject, sign } from 'node:crypto';
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { AppConfig } from '../src/app/config/app_config';
import {
  contentFiles,
  contentFolders,
  digest,
  type ReleaseName,
  releaseFolder,
  releaseListFile,
  releasePath,
  signedBytes,
} from '../src/framework/release_list';
import { buildFolder } from './build';

const targets = ['ios', 'android', 'amazon-fireos'];

/**
 * The files of one release by their path in its folder; the signed list comes last, as it announces the others.
 * `read` gives a file of the built folder.
 */
export async function layOutRelease(
  read: (path: string) => Promise<string>,
  release: ReleaseName,
  key: KeyObject,
): Promise<Map<string, string>> {
  const laidOut = new Map<string, string>();
  const files: Record<string, string> = {};
  for (const file of contentFiles) {
    const text = await read(`${contentFolders[file.key]}/${file.name}`);
    const content = file.name === 'all.min.js' ? nameRelease(text, release.version) : text;
    laidOut.set(releasePath(file), content);
    files[releasePath(file)] = await digest(new TextEncoder().encode(content));
  }
  const list = { ...release, files };
  const signature = sign('sha256', signedBytes(list), { key, dsaEncoding: 'ieee-p1363' }).toString('base64');
  return laidOut.set(releaseListFile, JSON.stringify({ ...list, signature }, null, 2));
}

/** What phones verify releases with: the setting `release_key` of the deployment. */
export const publicHalf = (key: KeyObject): string =>
  createPublicKey(key).export({ type: 'spki', format: 'der' }).toString('base64');

/** A released script must know its own version, or phones would fetch it again and again. */
function nameRelease(script: string, version: string): string {
  const parts = script.split(/(?<=\bversion:)"\d+(?:\.\d+){3}"/);
  if (parts.length !== 2) throw new Error('The app script names no version, or more than one');
  return parts.join(JSON.stringify(version));
}

async function release([version = '', out = '']: string[]): Promise<void> {
  const setting = process.env.RELEASE_KEY;
  if (!/^\d+(\.\d+){3}$/.test(version) || !out || !setting) {
    throw new Error('RELEASE_KEY=<PEM or its path> npm run release -- <version, such as 3.17.0.1> <folder>');
  }
  const key = createPrivateKey(setting.includes('PRIVATE KEY') ? setting : await readFile(setting));
  const read = (path: string) => readFile(join(buildFolder, path), 'utf8');
  if (!(await read('scripts/all.min.js')).includes(publicHalf(key))) {
    console.warn(
      `This build won't accept updates signed with this key. Its release_key is ${publicHalf(key)}`,
    );
  }
  for (const target of targets) {
    const name = { target, env: AppConfig.env, version };
    for (const [path, content] of await layOutRelease(read, name, key)) {
      const file = join(out, releaseFolder(name), path);
      await mkdir(dirname(file), { recursive: true });
      await writeFile(file, content);
    }
    console.log(join(out, releaseFolder(name)));
  }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) await release(process.argv.slice(2));
