/** Draws the pictures that ship with the app anew: `npx tsx sandbox/art/shipped.ts`. */
import { mkdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { bannerPictures } from './banners';
import { gate } from './gate';
import { appIcon, host, logo, networkMarks } from './marks';
import { emblem } from './objects';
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

/** What the panel about a locked feature shows. */
const features: Record<string, string> = {
  generic: 'padlock',
  alert: 'ringing-bell',
  bank: 'strongbox',
  battle_arena: 'podium-winner',
  battle_royale: 'parachute',
  boosts: 'battery-pack',
  boss: 'daemon-skull',
  challenges: 'calendar',
  chat: 'talk',
  faction: 'flying-flag',
  gamer_points: 'star-medal',
  gifts: 'present',
  hitlist: 'wanted-reward',
  inventory: 'backpack',
  lottery: 'ticket',
  messages: 'envelope',
  mob: 'dark-squad',
  news: 'newspaper',
  quests: 'checklist',
  rivals: 'sword-clash',
  shop: 'wooden-crate',
};
for (const [name, glyph] of Object.entries(features)) pictures[`feature_${name}`] = emblem(glyph, 'lamp');
for (const [name, mark] of Object.entries(networkMarks)) pictures[`network_${name}`] = mark;

const src = join(fileURLToPath(import.meta.url), '../../../src');

async function save(folder: string, drawn: Record<string, string>): Promise<void> {
  await mkdir(join(src, folder), { recursive: true });
  for (const [name, picture] of Object.entries(drawn)) {
    await writeFile(join(src, folder, `${name}.svg`), `${picture}\n`);
  }
}

await save('assets/images', pictures);
await save('views/shell/carousel/pictures', bannerPictures);
await save('views/shell/home/pictures', { faction_join: factionGate(), faction_wars: factionWar() });
await save('views/quests/result/pictures', { street: outbreakStreet(), walker: walker() });
