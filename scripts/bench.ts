import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { type Browser, chromium, type Page } from '@playwright/test';
import { startSandbox } from '../sandbox';
import { signIn, toHome } from '../tests/roads';
import { measures } from './bench_page';
import { browserOptions } from './browser';
import { build, buildFolder, root } from './build';

/** A cheap phone, more or less. */
const SLOWDOWN = 4;
const RUNS = 5;

const folder = join(root, 'bench');
const last = join(folder, 'last.json');

await build();
const sandbox = await startSandbox({ port: 0, dir: buildFolder });
const browser = await chromium.launch(await browserOptions());
const results: Record<string, number> = {
  'start to login, ms': await repeat(startToLogin),
  'start to home, ms': await repeat(startToHome),
  ...(await onHome(browser)),
};
await browser.close();
await sandbox.close();
await report();
process.exit();

async function openPage(browser: Browser): Promise<Page> {
  const page = await browser.newPage({ viewport: { width: 320, height: 568 }, baseURL: sandbox.url });
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  return page;
}

/** The middle of several runs: one hiccup of the machine tells nothing. */
async function repeat(measure: (page: Page) => Promise<number>): Promise<number> {
  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) {
    const page = await openPage(browser);
    times.push(await measure(page));
    await page.context().close();
  }
  return times.sort((a, b) => a - b)[Math.floor(RUNS / 2)]!;
}

function sinceStart(page: Page): Promise<number> {
  return page.evaluate(() => performance.now());
}

async function startToLogin(page: Page): Promise<number> {
  await page.goto('/');
  await page.locator('#login_content').waitFor();
  return sinceStart(page);
}

/** As on every day but the first: the sign-in is saved. */
async function startToHome(page: Page): Promise<number> {
  await page.goto('/');
  await signIn(page);
  await page.locator('#home_content').waitFor();
  await page.reload();
  await page.locator('#home_content').waitFor();
  return sinceStart(page);
}

async function onHome(browser: Browser): Promise<Record<string, number>> {
  const page = await openPage(browser);
  // The runner marks functions with their names by a helper that the page doesn't have.
  await page.addInitScript('globalThis.__name = (fn) => fn');
  await page.goto('/');
  await toHome(page);
  return page.evaluate(measures);
}

async function report(): Promise<void> {
  const before = JSON.parse(await readFile(last, 'utf8').catch(() => '{}')) as typeof results;
  for (const [name, value] of Object.entries(results)) {
    const change = before[name] ? `  ${percent(value / before[name] - 1)} since the last run` : '';
    console.log(`${name.padEnd(52)}${value.toFixed(2).padStart(9)}${change}`);
  }
  await mkdir(folder, { recursive: true });
  await writeFile(last, JSON.stringify(results, null, 2));
}

function percent(part: number): string {
  return `${part >= 0 ? '+' : ''}${(part * 100).toFixed(0)} %`;
}
