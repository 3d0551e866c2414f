import { mkdir, readFile, rm } from 'node:fs/promises';
import { availableParallelism } from 'node:os';
import { join } from 'node:path';
import { type Browser, chromium } from '@playwright/test';
import { startSandbox } from '../sandbox';
import { findBarriers } from './barriers';
import { browserOptions } from './browser';
import { build, buildFolder, root } from './build';
import { Mistake } from './mistake';
import { screens } from './shots_screens';

/** The size the game is designed for, and a phone of today. */
const PHONES = [
  { name: 'small', width: 320, height: 568 },
  { name: 'large', width: 390, height: 844 },
];

/** A browser has no room for all of them at once. */
const ON_A_SHEET = 60;

const folder = join(root, 'shots');
const wanted = process.argv.slice(2);
const unknown = wanted.filter((name) => !Object.hasOwn(screens, name));
if (unknown.length > 0) throw new Mistake(`scripts/shots_screens.ts has no road to ${unknown.join(', ')}`);

await build();
await rm(folder, { recursive: true, force: true });
await mkdir(folder);
const browser = await chromium.launch(await browserOptions());
const shots = Object.entries(screens)
  .filter(([name]) => wanted.length === 0 || wanted.includes(name))
  .flatMap(([name, road]) =>
    PHONES.map((phone) => ({
      name,
      title: `${name} ${phone.width}x${phone.height}`,
      file: join(folder, `${name}-${phone.name}.png`),
      phone,
      road,
    })),
  );
const waiting = [...shots];
const barriers = new Set<string>();
const walkers = Array.from({ length: availableParallelism() }, async () => {
  for (let shot = waiting.shift(); shot; shot = waiting.shift()) await walk(browser, shot);
});
await Promise.all(walkers);
const sheets = Math.ceil(shots.length / ON_A_SHEET);
for (let sheet = 0; sheet < sheets; sheet++) await drawSheet(browser, sheet);
await browser.close();
for (const barrier of [...barriers].sort()) console.error(barrier);
console.log(`${shots.length} pictures and ${sheets} sheets in ${folder}, ${barriers.size} barriers`);
process.exit();

/** Each screen is reached in a world of its own, the way a player reaches it. */
async function walk(browser: Browser, { name, phone, road, file }: (typeof shots)[number]): Promise<void> {
  const sandbox = await startSandbox({ port: 0, dir: buildFolder });
  const context = await browser.newContext({
    viewport: phone,
    screen: phone,
    deviceScaleFactor: 2,
    isMobile: true,
    hasTouch: true,
    baseURL: sandbox.url,
  });
  const page = await context.newPage();
  // The game takes no taps that are too quick to be meant. These are, so they pass for those of a keyboard.
  await page.addInitScript(() => Object.defineProperty(UIEvent.prototype, 'detail', { value: 0 }));
  try {
    await road(page);
    await page.waitForFunction(() =>
      [...document.images].every(({ complete, loading }) => complete || loading === 'lazy'),
    );
    await page.waitForTimeout(600);
    for (const barrier of await findBarriers(page)) barriers.add(`${name}: ${barrier}`);
  } catch (error) {
    console.error(`${file}: ${error instanceof Error ? error.message.split('\n')[0] : error}`);
  }
  await page.screenshot({ path: file });
  await context.close();
  await sandbox.close();
}

async function drawSheet(browser: Browser, sheet: number): Promise<void> {
  const page = await browser.newPage({ viewport: { width: 1600, height: 900 } });
  const figures = await Promise.all(
    shots.slice(sheet * ON_A_SHEET, (sheet + 1) * ON_A_SHEET).map(async ({ title, file }) => {
      const picture = (await readFile(file)).toString('base64');
      return `<figure><img src="data:image/png;base64,${picture}"><figcaption>${title}</figcaption></figure>`;
    }),
  );
  await page.setContent(`<style>
    body { display: flex; flex-wrap: wrap; gap: 16px; margin: 16px; font: 13px sans-serif }
    figure { margin: 0 } img { height: 420px; display: block; border: 1px solid #999 }
    </style>${figures.join('')}`);
  await page.screenshot({ path: join(folder, `sheet-${sheet + 1}.png`), fullPage: true });
  await page.close();
}
