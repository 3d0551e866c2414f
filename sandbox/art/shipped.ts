/** Draws the pictures that ship with the app anew: `npx tsx sandbox/art/shipped.ts`. */
import { mkdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { appIcon, host, loadingMark, logo } from './marks';
import { faction, fights, gate, giant, outbreaks } from './places';

const pictures: Record<string, string> = {
  login_door: gate(),
  door_outbreaks: outbreaks(),
  door_fights: fights(),
  door_bosses: giant(),
  door_faction: faction(),
  host: host(),
  logo: logo(),
  app_icon: appIcon(),
  loading_mark: loadingMark(),
};

const folder = join(fileURLToPath(import.meta.url), '../../../src/assets/images');
await mkdir(folder, { recursive: true });
for (const [name, picture] of Object.entries(pictures))
  await writeFile(join(folder, `${name}.svg`), `${picture}\n`);
