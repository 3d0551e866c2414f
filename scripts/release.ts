import { createPrivateKey } from 'node:crypto';
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { AppConfig } from '../src/app/config/app_config';
import { readReleaseList, releaseFolder, releaseListFile } from '../src/framework/release_list';
import { buildFolder } from './build';
import { layOutRelease, publicHalf } from './lay_out_release';

const [version = '', out = ''] = process.argv.slice(2);
const setting = process.env.RELEASE_KEY;
if (!/^\d+(\.\d+){3}$/.test(version) || !out || !setting) {
  console.error('RELEASE_KEY=<PEM or its path> npm run release -- <version, such as 3.17.0.1> <folder>');
  process.exit(1);
}

const key = createPrivateKey(setting.includes('PRIVATE KEY') ? setting : await readFile(setting));
const read = (path: string) => readFile(join(buildFolder, path), 'utf8');
if (!(await read('scripts/all.min.js')).includes(publicHalf(key))) {
  console.warn(
    `This build accepts no updates signed with this key. They need the release_key ${publicHalf(key)}`,
  );
}

for (const target of ['ios', 'android', 'amazon-fireos']) {
  const name = { target, env: AppConfig.env, version };
  const release = await layOutRelease(read, name, key);
  // As a phone will: a key on another curve signs too, but no phone accepts it.
  await readReleaseList(release.get(releaseListFile)!, name, publicHalf(key));
  for (const [path, content] of release) {
    const file = join(out, releaseFolder(name), path);
    await mkdir(dirname(file), { recursive: true });
    await writeFile(file, content);
  }
  console.log(join(out, releaseFolder(name)));
}
