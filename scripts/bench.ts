import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { type BrowserContext, chromium, type Page } from '@playwright/test';
import { startSandbox } from '../sandbox';
import { toHome } from '../tests/roads';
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
  'start to login, ms': await repeat('login_content'),
  'start to home, ms': await repeat('home_content', saveSignIn),
  ...(await onHome()),
};
await browser.close();
await sandbox.close();
await report();
process.exit();

function openContext(): Promise<BrowserContext> {
  return browser.newContext({ viewport: { width: 320, height: 568 }, baseURL: sandbox.url });
}

async function openPage(context: BrowserContext): Promise<Page> {
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  return page;
}

/** The middle of several runs: one hiccup of the machine tells nothing. */
async function repeat(screen: string, prepare?: (context: BrowserContext) => Promise<void>): Promise<number> {
  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) {
    const context = await openContext();
    await prepare?.(context);
    times.push(await timeToScreen(await openPage(context), screen));
    await context.close();
  }
  return times.sort((a, b) => a - b)[Math.floor(RUNS / 2)]!;
}

/** The page itself tells when the screen is drawn: the runner's own looks at the page would slow it down. */
async function timeToScreen(page: Page, screen: string): Promise<number> {
  await page.addInitScript((id) => {
    new MutationObserver((_, observer) => {
      if (!document.getElementById(id)) return;
      observer.disconnect();
      requestAnimationFrame(() => {
        // Ahead of what the game put off until now.
        scheduler.postTask(() => console.log('drawn', performance.now()), { priority: 'user-blocking' });
      });
    }).observe(document, { childList: true, subtree: true });
  }, screen);
  const told = page.waitForEvent('console', (message) => message.text().startsWith('drawn'));
  await page.goto('/');
  return Number((await told).text().split(' ')[1]);
}

/** As on every day but the first: the sign-in is saved. */
async function saveSignIn(context: BrowserContext): Promise<void> {
  const page = await context.newPage();
  await page.goto('/');
  await toHome(page);
  await page.close();
}

async function onHome(): Promise<Record<string, number>> {
  const page = await openPage(await openContext());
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
