/*
 * Signs in, fights, buys and chats by key presses alone, and checks where the focus rests after
 * each step. The helper tabs on to a control and presses Enter, so a control that Tab can't reach
 * fails the test that needs it. Rounds are repeated because the focus has to come back to the same
 * control each time, not just once.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, test } from './game';
import { startAtHome, veteran, veteranOf } from './roads';

/** Walks to a control as somebody without a finger or a mouse does, and presses it. */
async function press(page: Page, control: Locator): Promise<void> {
  await expect(control).toBeVisible();
  const isReached = () => control.evaluate((element) => element === document.activeElement);
  // The focus is looked at before each Tab, so a control that already has it is pressed at once.
  // The limit of 60 turns a control that can't be reached into a clear error instead of a loop
  // without end.
  for (let steps = 0; !(await isReached()); steps++) {
    if (steps === 60) throw new Error(`No way to ${control}`);
    await page.keyboard.press('Tab');
  }
  await page.keyboard.press('Enter');
}

test('a keyboard is enough to sign in, and to fight again and again, with each result read out', async ({
  page,
  sandbox,
}) => {
  sandbox.world.champion = veteranOf(sandbox);
  await page.goto('/');
  await press(page, page.locator('#tp_login'));
  await page.keyboard.press('Tab');
  await page.keyboard.type(veteran.email);
  await page.keyboard.press('Tab');
  await page.keyboard.type(veteran.pass);
  await page.keyboard.press('Enter');
  await press(page, page.locator('#bb_home_battles'));
  await press(page, page.locator('.attack-user-action').first());
  await expect(page.locator('#read_out')).toContainText(/You beat .+ XP/);
  const again = page.locator('#bb_fight_attack_again');
  for (let fights = 0; fights < 2; fights++) {
    // The wait starts before the press, since an answer that came earlier would be missed.
    const answer = page.waitForResponse(/attack/);
    await press(page, again);
    await answer;
    await expect(again).toBeFocused();
  }
});

test('what comes up has a name and takes the keyboard, and gives it back to the control that opened it', async ({
  page,
}) => {
  await startAtHome(page);
  await press(page, page.locator('#bb_home_inventory'));
  const buy = page.locator('.item-action').first();
  for (let bought = 0; bought < 2; bought++) {
    await press(page, buy);
    await expect(page.getByRole('dialog', { name: 'You got' })).toBeFocused();
    await page.keyboard.press('Escape');
    await expect(buy).toBeFocused();
  }
  const chat = page.locator('#chat_footer_contents');
  await press(page, chat);
  await expect(page.getByRole('dialog', { name: 'Chat' })).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(chat).toBeFocused();
});
