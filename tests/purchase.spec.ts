import type { Page } from '@playwright/test';
import type { PurchaseOutcome } from '../src/app/controller/purchases';
import { expect, test } from './game';
import { openPhone, signIn, toHome, veteranOf } from './roads';

declare global {
  var purchaseOutcome: PurchaseOutcome | undefined;
}

const PAID = 100;
const home = '#home_content';

/** Taps "Buy" on a pack of premium points; the person at the phone answers the store. */
const buy = (page: Page, offer: number, answer: string) =>
  page.evaluate(
    ([id, choice]) => {
      phoneDesk.answer('buy', choice);
      const fn = (outcome: PurchaseOutcome) => {
        globalThis.purchaseOutcome = outcome;
      };
      DrovekMobile.makePurchase(id, 'offerpoints', _framework!.newCallback({ fn, scope: {}, args: [] }));
    },
    [offer, answer] as const,
  );

const pending = (page: Page) =>
  page.evaluate(() => Object.keys(_framework!.plugin('QorPurchase', 'getPendingPurchases') || {}).length);

const outcome = (page: Page) => page.evaluate(() => globalThis.purchaseOutcome?.response?.txn);

for (const [kind, offer] of [
  ['android', 53],
  ['ios', 45],
  ['amazon-fireos', 61],
] as const) {
  test(`on ${kind}, what is paid for is credited once, whatever happens on the way`, async ({
    page,
    sandbox,
  }) => {
    const player = veteranOf(sandbox);
    const before = player.credits;
    const credited = () => (player.credits - before) / PAID;
    await openPhone(page, sandbox.url, kind);
    await toHome(page);
    const words = page.locator('#loading_panel');

    await buy(page, offer, 'cancel');
    await expect(words).toContainText('Invalid or cancelled transaction, please try again');
    await expect(words).toBeHidden();
    expect(await outcome(page)).toBeUndefined();

    await buy(page, offer, 'pay');
    await expect.poll(() => outcome(page)).toBe(true);
    await expect(words).toBeHidden();
    expect([credited(), await pending(page)]).toEqual([1, 0]);

    const restarted = page.waitForEvent('load');
    await buy(page, offer, 'kill');
    await restarted;
    await page.locator(home).waitFor();
    await expect.poll(credited).toBe(2);
    await expect.poll(() => pending(page)).toBe(0);

    // The server credits it, but its answer is lost: it is asked again while the player plays on, and nobody tells
    // who has paid to try again.
    sandbox.fault('validate_payment', 'lost');
    await buy(page, offer, 'pay');
    await expect.poll(() => page.evaluate(() => globalThis.purchaseOutcome?.response)).toBeNull();
    await expect(page.getByRole('button', { name: 'Reload' })).toHaveCount(0);
    await expect.poll(() => pending(page)).toBe(0);
    expect(credited()).toBe(3);

    // It can't credit it yet, and the game is installed anew.
    sandbox.fault('validate_payment', 'refused');
    await buy(page, offer, 'pay');
    await expect.poll(() => pending(page)).toBe(1);
    await expect(words).toBeHidden();
    const installed = page.waitForEvent('load');
    await page.evaluate(() => void phoneDesk.reinstall());
    await installed;
    await toHome(page);
    await expect.poll(credited).toBe(4);
  });
}

for (const [kind, offer, first] of [
  ['android', 53, 'pays later'],
  ['android', 53, 'is not credited yet'],
  ['ios', 45, 'is not credited yet'],
] as const) {
  test(`two players order the same on one phone with ${kind}; the first ${first}, and each gets their own`, async ({
    page,
    sandbox,
  }) => {
    const { accounts, players } = sandbox.world;
    const buyer = veteranOf(sandbox);
    const friend = players[0]!;
    accounts.register('friend@morvaine.test', 'friend', friend);
    const had = [buyer.credits, friend.credits] as const;
    await openPhone(page, sandbox.url, kind);
    await toHome(page);
    if (first === 'pays later') {
      await buy(page, offer, 'later');
      await expect(page.getByText("You'll get it as soon as it's paid for")).toBeVisible();
    } else {
      sandbox.fault('validate_payment', 'refused');
      await buy(page, offer, 'pay');
      await expect.poll(() => pending(page)).toBe(1);
    }
    await expect(page.locator('#loading_panel')).toBeHidden();

    const switchTo = async (email: string, password: string) => {
      await page.evaluate(() => _framework!.qLogout());
      await page.reload();
      await signIn(page, email, password);
      await page.locator(home).waitFor();
    };
    await switchTo('friend@morvaine.test', 'friend');
    await buy(page, offer, 'pay');
    await expect.poll(() => outcome(page)).toBe(true);
    await page.evaluate(() => phoneDesk.payDebts());
    await expect.poll(() => pending(page)).toBe(1);
    expect([buyer.credits, friend.credits]).toEqual([had[0], had[1] + PAID]);

    await switchTo('player@morvaine.test', 'morvaine');
    await expect.poll(() => buyer.credits).toBe(had[0] + PAID);
    expect(friend.credits).toBe(had[1] + PAID);
  });
}
