import { generateKeyPairSync } from 'node:crypto';
import { mkdir, mkdtemp, readdir, readFile, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { beforeEach, expect, test } from 'vitest';
import { AppConfig } from '../src/app/config/app_config';
import { contentFiles, contentFolders } from '../src/framework/release_list';
import { publicHalf } from './lay_out_release';
import { publish } from './publish';

const newKey = () => generateKeyPairSync('ec', { namedCurve: 'P-256' }).privateKey;
const key = newKey();
const line = AppConfig.version.replace(/\d+$/, '');
let built: string;
let out: string;

beforeEach(async () => {
  built = await mkdtemp(join(tmpdir(), 'built-'));
  out = await mkdtemp(join(tmpdir(), 'releases-'));
  await build('first');
});

async function build(text: string) {
  for (const file of contentFiles) {
    const path = join(built, contentFolders[file.key], file.name);
    await mkdir(dirname(path), { recursive: true });
    await writeFile(path, `${text} version:"${AppConfig.version}" ${publicHalf(key)}`);
  }
}

test('phones that are to accept a release must know its key', async () => {
  const stranger = newKey();
  await expect(publish(`${line}101`, built, out, stranger)).rejects.toThrow(publicHalf(stranger));
  const foreign = generateKeyPairSync('ec', { namedCurve: 'P-384' }).privateKey;
  await expect(publish(`${line}101`, built, out, foreign)).rejects.toThrow('curve');
  expect(await readdir(out)).toEqual([]);
});

test('a release is laid out for each target, and stays as it is', async () => {
  const folders = await publish(`${line}102`, built, out, key);
  expect(folders).toHaveLength(3);
  await build('second');
  const never = [`${line}102`, `${line}101`, '99.0.0.101', AppConfig.version];
  for (const version of never) await expect(publish(version, built, out, key)).rejects.toThrow(version);
  for (const folder of folders) {
    expect(await readdir(dirname(folder))).toEqual([`${line}102`]);
    expect(await readFile(join(folder, 'js/all.min.js'), 'utf8')).toContain(`first version:"${line}102"`);
  }
  await expect(publish(`${line}103`, built, out, key)).resolves.toHaveLength(3);
});
