/** Draws the pictures that ship with the app anew: `npx tsx sandbox/art/shipped.ts`. */
import { mkdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { bannerPictures } from './banners';
import { appIcon, host, loadingMark, logo } from './marks';
import { arena, drop, faction, fights, gate, giant, outbreaks } from './places';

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
  loading_mark: loadingMark(),
};

const src = join(fileURLToPath(import.meta.url), '../../../src');

async function save(folder: string, drawn: Record<string, string>): Promise<void> {
  await mkdir(join(src, folder), { recursive: true });
  for (const [name, picture] of Object.entries(drawn)) {
    await writeFile(join(src, folder, `${name}.svg`), `${picture}\n`);
  }
}

await save('assets/images', pictures);
await save('views/shell/carousel/pictures', bannerPictures);
