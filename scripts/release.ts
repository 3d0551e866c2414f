import { createPrivateKey } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { buildChecked, buildFolder } from './build';
import { Mistake } from './mistake';
import { publish } from './publish';
import { checkVersion } from './version';

const [version = '', out = ''] = process.argv.slice(2);
const setting = process.env.RELEASE_KEY;
if (!version || !out || !setting) {
  throw new Mistake('RELEASE_KEY=<PEM or its path> npm run release -- <version, such as 3.17.0.1> <folder>');
}
checkVersion(version);

const key = await readKey(setting);
await buildChecked();
for (const folder of await publish(version, buildFolder, out, key)) console.log(folder);

/** What goes wrong isn't told by its own message: that of a missing file would name it, and might print a key. */
async function readKey(given: string) {
  try {
    return createPrivateKey(given.includes('PRIVATE KEY') ? given : await readFile(given));
  } catch {
    throw new Mistake('RELEASE_KEY is neither a private key without a passphrase nor the path of one');
  }
}
