import { generateKeyPairSync } from 'node:crypto';
import { mkdir, mkdtemp, readdir, readFile, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { beforeEach, expect, test } from 'vitest';
import { readLaidOut } from '../sandbox/laid_out';
import { AppConfig } from '../src/app/config/app_config';
import { contentFiles, contentFolders } from '../src/framework/release_list';
import { publicHalf } from './lay_out_release';
import { publish } from './publish';

const newKey = () => generateKeyPairSync('ec', { namedCurve: 'P-256' }).privateKey;
const key = newKey();
const { deployment_settings } = AppConfig;
let built: string;
let out: string;

beforeEach(async () => {
  AppConfig.version = '3.17.0.0';
  deployment_settings.release_key = publicHalf(key);
  built = await mkdtemp(join(tmpdir(), 'built-'));
  out = await mkdtemp(join(tmpdir(), 'releases-'));
  await build('first');
});

async function build(text: string) {
  for (const file of contentFiles) {
    const path = join(built, contentFolders[file.key], file.name);
    await mkdir(dirname(path), { recursive: true });
    await writeFile(path, `${text} version:"${AppConfig.version}"`);
  }
}

test('only the key that the apps know signs a release', async () => {
  const stranger = newKey();
  // To follow the advice for a first key would cut off all phones that know another.
  const refused = await publish('3.17.0.1', built, out, stranger).catch(({ message }) => message);
  expect(refused).toContain('take only the old one');
  expect(refused).not.toContain(publicHalf(stranger));
  deployment_settings.release_key = '';
  await expect(publish('3.17.0.1', built, out, stranger)).rejects.toThrow(publicHalf(stranger));
  const foreign = generateKeyPairSync('ec', { namedCurve: 'P-384' }).privateKey;
  await expect(publish('3.17.0.1', built, out, foreign)).rejects.toThrow('curve');
  expect(await readdir(out)).toEqual([]);
});

test('a release is laid out for each target, and stays as it is', async () => {
  const folders = await publish('3.17.0.2', built, out, key);
  expect(folders).toHaveLength(3);
  await build('second');
  for (const taken of ['3.17.0.2', '3.17.0.1', '3.17.0.0']) {
    await expect(publish(taken, built, out, key)).rejects.toThrow('The next is 3.17.0.3');
  }
  for (const folder of folders) {
    expect(await readdir(dirname(folder))).toEqual(['3.17.0.2']);
    expect(await readFile(join(folder, 'js/all.min.js'), 'utf8')).toContain('first version:"3.17.0.2"');
  }
});

test('a release can be tried before it is announced, unless phones would refuse it', async () => {
  const [folder] = await publish('3.17.0.1', built, out, key);
  const { files } = await readLaidOut('3.17.0.1', out);
  expect(files.get('android')?.get('scripts/all.min.js')).toBe('first version:"3.17.0.1"');
  deployment_settings.release_key = publicHalf(newKey());
  await expect(readLaidOut('3.17.0.1', out)).rejects.toThrow('another key');
  deployment_settings.release_key = publicHalf(key);
  await writeFile(join(folder!, 'css/all.min.css'), 'changed');
  await expect(readLaidOut('3.17.0.1', out)).rejects.toThrow('css/all.min.css was changed');
});

test('an older app gets a fix from its own sources, also after a new app is out', async () => {
  await publish('3.17.0.5', built, out, key);
  AppConfig.version = '3.18.0.0';
  await build('new app');
  await expect(publish('3.18.0.1', built, out, key)).rejects.toThrow('3.18.0.6');
  await publish('3.18.0.6', built, out, key);
  await expect(publish('3.17.0.7', built, out, key)).rejects.toThrow('what the app 3.17.0 was made of');
  AppConfig.version = '3.17.0.0';
  await build('old app');
  await expect(publish('3.17.0.7', built, out, key)).resolves.toHaveLength(3);
});
