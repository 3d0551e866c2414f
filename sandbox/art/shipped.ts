/** Draws the pictures that ship with the app anew: `npx tsx sandbox/art/shipped.ts`. */
import { mkdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { bannerPictures } from './banners';
import { gate } from './gate';
import { appIcon, host, logo, networkMarks } from './marks';
import {
  arena,
  drop,
  faction,
  factionGate,
  factionWar,
  fights,
  giant,
  outbreakStreet,
  outbreaks,
  walker,
} from './places';

/**
 * Keys become file names: `logo` is written as logo.svg, so renaming a key leaves the old file
 * behind.
 */
const pictures: Record<string, string> = {
  login_door: gate(),
  door_outbreaks: outbreaks(),
  door_fights: fights(),
  door_bosses: giant(),
  door_faction: faction(),
  door_arena: arena(),
  door_royale: drop(),
  host: host(),
  logo: logo(),
  app_icon: appIcon(),
};

// Has to run before the first `save`, which writes whatever the record holds by then.
for (const [name, mark] of Object.entries(networkMarks)) pictures[`network_${name}`] = mark;

/**
 * The first step up drops the script's own name, the next two leave `art` and `sandbox`, so the
 * working directory does not matter.
 */
const src = join(fileURLToPath(import.meta.url), '../../../src');

async function save(folder: string, drawn: Record<string, string>): Promise<void> {
  // Creates missing parents and accepts a folder that already exists.
  await mkdir(join(src, folder), { recursive: true });
  for (const [name, picture] of Object.entries(drawn)) {
    await writeFile(join(src, folder, `${name}.svg`), `${picture}\n`);
  }
}

// The saves run one after another; if one fails, the script stops and the files written before it
// remain.
await save('assets/images', pictures);
await save('views/shell/carousel/pictures', bannerPictures);
await save('views/shell/home/pictures', { faction_join: factionGate(), faction_wars: factionWar() });
await save('views/quests/result/pictures', { street: outbreakStreet(), walker: walker() });
