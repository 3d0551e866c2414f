import { startSandbox } from '../sandbox';
import type { Leaves } from '../sandbox/sparing';
import { type ScreenName, screens } from '../src/app/screens';
import { test as base, expect } from './game';
import { newcomer, start, startAtHome, veteranOf } from './roads';

/** How the server says "none" in place of what it may leave out. */
const WAYS: Record<string, (field: unknown) => ReturnType<Leaves>> = {
  'left out': () => true,
  null: () => 'null',
  'lists false, figures null': (field) =>
    Array.isArray(field) ? 'false' : typeof field !== 'object' && 'null',
};
let none: string;

const test = base.extend({
  // biome-ignore lint/correctness/noEmptyPattern: the runner reads the names a fixture asks for
  sandbox: async ({}, use) => {
    none = 'left out';
    const sandbox = await startSandbox({ port: 0, sparing: (_way, field) => WAYS[none]!(field) });
    await use(sandbox);
    await sandbox.close();
  },
});

/** They show what a screen before has asked for, or write to somebody. */
const LED_TO = ['quest_response_view', 'share_gift_modal_view', 'public_message', 'private_message'];

test('every screen stands on the least that the game server may answer', async ({ page, sandbox }) => {
  test.slow();
  // Nothing is locked any more.
  veteranOf(sandbox).level = 40;
  await startAtHome(page);
  for (none of Object.keys(WAYS)) {
    for (const [name, { load, open }] of Object.entries(screens)) {
      if (!(load || open) || LED_TO.includes(name)) continue;
      const opened = await page.evaluate(async (screen) => {
        const came = await DrovekMobile.openScreen(screen);
        await new Promise<void>((done) => _framework!.inTurn(done));
        return came;
      }, name as ScreenName);
      expect.soft(opened, `${name}, ${none}`).toBe(true);
      const text = await page.locator('#mobile_wrapper').innerText();
      expect.soft(text, `${name}, ${none}`).not.toMatch(/undefined|\bNaN|null|false/i);
    }
  }
});

test('a newcomer finds somebody to be there, too', async ({ page }) => {
  await start(page, newcomer);
  await page.getByRole('button', { name: 'Firebrand' }).click();
  await page.getByRole('button', { name: 'Continue' }).click();
  await expect(page.locator('#host_char_contents')).toContainText('Welcome, Survivor!');
});
