import type { Page } from '@playwright/test';
import { expect, test } from './game';
import { openPhone, startAtHome, toHome, veteranOf } from './roads';

async function openSettings(page: Page): Promise<void> {
  await page.locator('#home_content').waitFor();
  await page.locator('#nav_more').click();
  await page.locator('#menu_settings').click();
  await page.locator('.settings').waitFor();
}

test('sounds change at once and stay changed after a restart', async ({ page, sandbox }) => {
  await openPhone(page, sandbox.url, 'android');
  await toHome(page);
  await openSettings(page);
  const music = page.getByRole('switch', { name: 'Music Enabled' });
  const volume = page.getByRole('slider', { name: 'Sounds Effects Volume' });
  await music.click();
  await volume.fill('8');
  expect(await page.evaluate(() => DrovekMobile.isFeatureEnabled('audio.music'))).toBe(false);

  await page.reload();
  await openSettings(page);
  await expect(music).not.toBeChecked();
  await expect(volume).toHaveValue('8');
});

test("name, address, loadout and medic are the server's once they are saved", async ({ page, sandbox }) => {
  const player = veteranOf(sandbox);
  await startAtHome(page);
  await openSettings(page);
  await page.getByLabel('First Name').fill('Mara');
  await page.getByLabel('Email').fill('nowhere');
  const save = page.getByRole('button', { name: 'Save Settings' });
  const note = page.locator('#settings_email_note');
  await save.click();
  await expect(note).toHaveText('A valid email address is required.');
  await page.getByLabel('Email').fill('mara@morvaine.test');
  await save.click();
  await expect(note).toHaveText('Email address saved.');
  await page.getByRole('button', { name: 'Subscribe' }).click();
  await expect(note).toHaveText('Welcome to the newsletter!');

  // The card that tells of trouble comes up over this one, and leads back to it.
  const fight = page.getByRole('tab', { name: 'Fight' });
  await fight.click();
  sandbox.fault('save_fight_settings', 'error');
  await save.click();
  await page.getByRole('button', { name: 'Reload' }).click();
  const general = page.locator('#settings_general');
  await general.click();
  await page.getByLabel('First Name').fill('Not saved yet');
  await fight.click();
  await page.getByRole('radio', { name: 'Loadout C' }).click();
  await page.getByRole('switch', { name: 'Personal Medic' }).click();
  await save.click();
  await expect
    .poll(() => player)
    .toMatchObject({ firstName: 'Mara', subscribed: true, loadout: 2, medic: true });
  await general.click();
  await expect(page.getByLabel('First Name')).toHaveValue('Not saved yet');

  await page.getByRole('button', { name: 'Close' }).click();
  await page.locator('#menu_settings').click();
  await expect(page.getByRole('button', { name: 'Unsubscribe' })).toBeVisible();
  const remove = page.getByRole('button', { name: 'Delete' });
  await remove.click();
  await page.getByRole('button', { name: 'Keep', exact: true }).click();
  await remove.click();
  expect(player.email).toBe('mara@morvaine.test');
  await remove.click();
  await expect(page.getByLabel('Email')).toHaveValue('');
  expect(player.email).toBeUndefined();
});

test('what was saved stands in the card, also where the answer leaves it out', async ({ page, sandbox }) => {
  await startAtHome(page);
  await openSettings(page);
  const save = page.getByRole('button', { name: 'Save Settings' });
  const name = page.getByLabel('First Name');
  await name.fill('Mara');
  sandbox.fault('save_general_settings', { first_name: undefined, email: undefined });
  await save.click();
  await expect(page.getByText('Settings saved.')).toBeVisible();
  await expect(name).toHaveValue('Mara');
  sandbox.fault('save_general_settings', { msg: 'Welcome, <b>Mara</b>!' });
  await save.click();
  await expect(page.getByText('Welcome, Mara!')).toBeVisible();
  await expect(page.locator('#settings_email_note.lost')).toHaveCount(0);

  await page.getByRole('tab', { name: 'Fight' }).click();
  const loadout = page.getByRole('radio', { name: 'Loadout C' });
  await loadout.click();
  sandbox.fault('save_fight_settings', { user_loadouts: undefined });
  await save.click();
  await save.click();
  await expect
    .poll(() => sandbox.requests.filter(({ path }) => path === 'save_fight_settings/2/0'))
    .toHaveLength(2);
  await expect(loadout).toBeChecked();
});
