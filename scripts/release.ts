import { createPrivateKey } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { build, buildFolder } from './build';
import { publish } from './publish';

const [version = '', out = ''] = process.argv.slice(2);
const setting = process.env.RELEASE_KEY;
if (!/^\d+(\.\d+){3}$/.test(version) || !out || !setting) {
  console.error('RELEASE_KEY=<PEM or its path> npm run release -- <version, such as 3.17.0.1> <folder>');
  process.exit(1);
}

try {
  const key = await readKey(setting);
  await build();
  for (const folder of await publish(version, buildFolder, out, key)) console.log(folder);
} catch (error) {
  console.error((error as Error).message);
  process.exit(1);
}

/** What goes wrong isn't told by its own message: that of a missing file would name it, and might print a key. */
async function readKey(given: string) {
  try {
    return createPrivateKey(given.includes('PRIVATE KEY') ? given : await readFile(given));
  } catch {
    throw new Error('RELEASE_KEY is neither a private key nor the path of one');
  }
}
