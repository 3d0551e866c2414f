/*
 * Builds the game, serves it from a sandbox and measures it in one Chromium: how long a start
 * takes, what the home screen costs, and how much work a frame of a scrolling match needs. The
 * measurements are awaited one by one, so none competes with another. Start times come from fresh
 * contexts with a slowed processor; the finer figures come from functions that are bundled, put
 * into the page as the global `bench` and called there. At the end the results are printed beside
 * those of the last run and then take their place on disk.
 */
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { type BrowserContext, type CDPSession, chromium, type Page } from '@playwright/test';
import { build as bundle } from 'esbuild';
import { startSandbox } from '../sandbox';
import { openPhone, signInIsSaved, toHome } from '../tests/roads';
import type * as benchPage from './bench_page';
import { browserOptions } from './browser';
import { build, buildFolder, root } from './build';

/**
 * A type only: the object exists inside the page, once the text from `pageScript` has run there.
 * Callbacks given to `page.evaluate` may use it, code out here may not.
 */
declare const bench: typeof benchPage;

/** A cheap phone, more or less. */
const SLOWDOWN = 4;
/**
 * Odd, so that there is a middle one.
 */
const RUNS = 5;

const folder = join(root, 'bench');
const last = join(folder, 'last.json');

await build();
const sandbox = await startSandbox({ port: 0, dir: buildFolder });
const browser = await chromium.launch(await browserOptions());
const results: Record<string, number> = {
  'start to login, ms': await repeat('login_content', openBrowser),
  'start to home, ms': await repeat('home_content', openBrowser, toHome),
  'start to home on a phone, ms': await repeat('home_content', openApp, toHomeOnPhone),
  ...(await onHome()),
  'a frame of a match that scrolls, ms of work': await scrolling(0),
  'with 20 messages a second, ms of work': await scrolling(20),
};
await browser.close();
await sandbox.close();
await report();
process.exit();

async function openBrowser(page: Page): Promise<void> {
  await page.goto('/');
}

function openApp(page: Page): Promise<void> {
  return openPhone(page, sandbox.url, 'android');
}

/**
 * `repeat` closes the page as soon as this returns, so the sign-in must be stored by then for the
 * measured page to find it.
 */
async function toHomeOnPhone(page: Page): Promise<void> {
  await toHome(page);
  await signInIsSaved(page);
}

function openContext(): Promise<BrowserContext> {
  // The page's own policy would keep the measured code out.
  return browser.newContext({ viewport: { width: 320, height: 568 }, baseURL: sandbox.url, bypassCSP: true });
}

async function openPage(context: BrowserContext): Promise<{ page: Page; devtools: CDPSession }> {
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  // Set before anything is opened, so that loading and the first scripts are slowed too.
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  return { page, devtools };
}

type Road = (page: Page) => Promise<void>;

/** The middle of several runs: one hiccup of the machine tells nothing. On every day but the first one is signed in. */
async function repeat(screen: string, open: Road, signIn?: Road): Promise<number> {
  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) {
    const context = await openContext();
    // The first visit shares the context with the measured one, and so leaves it storage and
    // cache. It is neither slowed nor timed.
    if (signIn) {
      const page = await context.newPage();
      await open(page);
      await signIn(page);
      await page.close();
    }
    const { page } = await openPage(context);
    times.push(await timeToScreen(page, screen, open));
    await context.close();
  }
  // Times of 410, 395, 900, 402 and 398 sort to 395, 398, 402, 410, 900; index 2 gives 402, and
  // the 900 does no harm.
  return times.sort((a, b) => a - b)[Math.floor(RUNS / 2)]!;
}

/** The page itself tells when the screen is drawn: the runner's own looks at the page would slow it down. */
async function timeToScreen(page: Page, screen: string, open: Road): Promise<number> {
  // Must be registered before `open`, as it runs ahead of the page's own scripts. The id is handed
  // over as an argument because the function is sent as text and sees no variables from here.
  await page.addInitScript((id) => {
    new MutationObserver((_, observer) => {
      if (!document.getElementById(id)) return;
      // Later changes to the page would otherwise report again.
      observer.disconnect();
      requestAnimationFrame(() => {
        // Ahead of what the game put off until now.
        scheduler.postTask(() => console.log('drawn', performance.now()), { priority: 'user-blocking' });
      });
    }).observe(document, { childList: true, subtree: true });
  }, screen);
  // Listens before the page opens: a message that came earlier would be missed, and the wait would
  // end in a timeout.
  const told = page.waitForEvent('console', (message) => message.text().startsWith('drawn'));
  await open(page);
  // "drawn 1234.5" gives 1234.5, in milliseconds since the document's own start.
  return Number((await told).text().split(' ')[1]);
}

async function onHome(): Promise<Record<string, number>> {
  const { page, devtools } = await openPage(await openContext());
  await page.goto('/');
  await toHome(page);
  await page.evaluate(await pageScript());
  const figures = await page.evaluate(() => bench.measures());
  await devtools.send('Performance.enable');
  // Two changes first, so that what is set up once and then kept doesn't count as growth.
  await page.evaluate(() => bench.changeScreens(2));
  const before = await metrics(devtools);
  await page.evaluate(() => bench.changeScreens(200));
  const after = await metrics(devtools);
  return {
    ...(await page.evaluate(() => bench.loading())),
    ...figures,
    'memory after 200 screen changes, MB more': (after.JSHeapUsedSize! - before.JSHeapUsedSize!) / 2 ** 20,
    'elements kept after 200 screen changes': after.Nodes! - before.Nodes!,
  };
}

/** What the page's own thread does for one frame, however busy the machine is. */
async function scrolling(messages: number): Promise<number> {
  const frames = 200;
  const context = await openContext();
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  // Counts the time the thread really ran, not the time that passed, so waiting for the next frame
  // or for other programs adds nothing.
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
  await page.goto('/');
  await toHome(page);
  await page.evaluate(await pageScript());
  const before = await metrics(devtools);
  await page.evaluate(([messages, frames]) => bench.scrollMatch(messages, frames), [
    messages,
    frames,
  ] as const);
  const after = await metrics(devtools);
  await context.close();
  // The browser tells seconds: 0.8 of them over 200 frames are 4 ms each.
  return ((after.TaskDuration! - before.TaskDuration!) * 1000) / frames;
}

/** What is still there once the browser has cleared up. */
async function metrics(devtools: CDPSession): Promise<Record<string, number>> {
  // Garbage not yet collected would look like memory that the game holds on to.
  await devtools.send('HeapProfiler.collectGarbage');
  const { metrics } = await devtools.send('Performance.getMetrics');
  return Object.fromEntries(metrics.map(({ name, value }) => [name, value]));
}

/**
 * Bundles the page's half of the bench in memory, without writing a file. The footer makes `bench`
 * a property of the global object, where later `evaluate` calls find it.
 */
async function pageScript(): Promise<string> {
  const { outputFiles } = await bundle({
    entryPoints: [join(root, 'scripts/bench_page.ts')],
    bundle: true,
    globalName: 'bench',
    footer: { js: 'globalThis.bench = bench;' },
    write: false,
  });
  return outputFiles[0]!.text;
}

async function report(): Promise<void> {
  // Read before the new results overwrite it. Without a file every value counts as new.
  const before = JSON.parse(await readFile(last, 'utf8').catch(() => '{}')) as typeof results;
  for (const [name, value] of Object.entries(results)) {
    // A former value of 0 gets no percentage either, as nothing can be divided by it.
    const change = before[name] ? `  ${percent(value / before[name] - 1)} since the last run` : '';
    console.log(`${name.padEnd(52)}${value.toFixed(2).padStart(9)}${change}`);
  }
  await mkdir(folder, { recursive: true });
  await writeFile(last, JSON.stringify(results, null, 2));
}

function percent(part: number): string {
  return `${part >= 0 ? '+' : ''}${(part * 100).toFixed(0)} %`;
}
