import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { Mistake } from '../scripts/mistake';
import { appOf, TARGETS } from '../scripts/publish';
import { checkVersion } from '../scripts/version';
import { AppConfig } from '../src/app/config/app_config';
import {
  contentFiles,
  contentFolders,
  digest,
  readReleaseList,
  releaseFolder,
  releaseListFile,
  releasePath,
} from '../src/framework/release_list';

/** A release that `npm run release` has laid out: for each target its files, by their places in the built folder. */
export interface LaidOut {
  version: string;
  files: Map<string, Map<string, string>>;
}

/** Refuses what phones would refuse. */
export async function readLaidOut(version: string, folder: string): Promise<LaidOut> {
  checkVersion(version);
  const [own, asked] = [AppConfig.version, version].map(appOf);
  if (own !== asked) {
    throw new Mistake(
      `The app ${own} stands here. To try ${version}, check out what the app ${asked} was made of.`,
    );
  }
  const targets = TARGETS.map(async (target) => [target, await readFiles(version, folder, target)] as const);
  return { version, files: new Map(await Promise.all(targets)) };
}

async function readFiles(version: string, folder: string, target: string): Promise<Map<string, string>> {
  const release = { target, env: AppConfig.env, version };
  const place = join(folder, releaseFolder(release));
  if (!existsSync(place)) throw new Mistake(`There is no release in ${place}`);
  const list = await readFile(join(place, releaseListFile), 'utf8');
  const { release_key } = AppConfig.deployment_settings;
  const digests = await readReleaseList(list, release, release_key).catch(() => {
    throw new Mistake(`Phones would refuse ${place}: release_key in deployment.json belongs to another key`);
  });
  const files = contentFiles.map(async (file) => {
    const path = releasePath(file);
    const bytes = await readFile(join(place, path));
    if ((await digest(bytes)) !== digests[path]) {
      throw new Mistake(`Phones would refuse ${place}: ${path} was changed after it was signed`);
    }
    return [`${contentFolders[file.key]}/${file.name}`, String(bytes)] as const;
  });
  return new Map(await Promise.all(files));
}
