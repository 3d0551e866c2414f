import { expect, test } from './game';
import { followFromOutside, openPhone, startAtHome, toHome } from './roads';

test('a ticket reaches the support team once it is complete', async ({ page, sandbox }) => {
  await startAtHome(page);
  await page.locator('#nav_more').click();
  await page.locator('#menu_support').click();
  const article = page.locator('#article_2');
  await article.getByText('lost its connection').click();
  await expect(article.getByText('Wait a minute.')).toBeVisible();

  await page.getByText('Submit A Support Ticket').click();
  await page.getByLabel('Name').fill('Rook');
  await page.getByLabel('Tag/Category').selectOption('Purchasing');
  const send = page.getByRole('button', { name: 'Submit Support Ticket' });
  await send.click();
  await expect(page.locator('#hs_subject_required')).toBeVisible();
  expect(sandbox.world.tickets).toEqual([]);
  await page.getByLabel('Subject').fill('Lost & found');
  await page.getByRole('textbox', { name: 'Message' }).fill('Where is my crate?');
  await send.click();
  await expect(page.getByText('Support Ticket Sent')).toBeVisible();
  expect(sandbox.world.tickets).toMatchObject([
    { name: 'Rook', category: 'Purchasing', subject: 'Lost & found', message: 'Where is my crate?' },
  ]);

  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page.locator('#menu_panel')).toBeVisible();
});

test('a ticket outlives a press on Back, other questions, a copied id and a send that failed', async ({
  page,
  sandbox,
}) => {
  await openPhone(page, sandbox.url, 'android');
  await toHome(page);
  await page.locator('#nav_more').click();
  await page.locator('#menu_support').click();
  await page.getByText('Submit A Support Ticket').click();
  await page.getByLabel('Name').fill('Rook');
  await page.getByLabel('Subject').fill('Crate');
  const message = page.getByRole('textbox', { name: 'Message' });
  await message.fill('Where is my crate?');
  await page.evaluate(() => phoneDesk.back());
  await page.locator('#menu_support').click();
  await page.getByText('Submit A Support Ticket').click();
  await expect(message).toHaveValue('Where is my crate?');
  await followFromOutside(page, 'home/');
  await expect(message).toHaveCount(0);
  await page.locator('#nav_more').click();
  await page.locator('#menu_support').click();
  await page.getByText('Submit A Support Ticket').click();
  await expect(message).toHaveValue('Where is my crate?');

  await page.getByRole('tab', { name: 'Purchasing' }).click();
  await expect(page.getByRole('tab', { selected: true })).toHaveText('Purchasing', { ignoreCase: true });
  await page.getByRole('button', { name: 'Copy' }).click();
  await page.locator('#card_container').getByRole('button', { name: 'Close' }).click();
  sandbox.fault('do_submit_hs_ticket', 'error');
  const send = page.getByRole('button', { name: 'Submit Support Ticket' });
  await send.click();
  // It may have arrived all the same. What was written is there when the form is opened again.
  await page.getByRole('button', { name: 'Reload' }).click();
  await page.locator('#menu_support').click();
  await page.getByText('Submit A Support Ticket').click();
  await expect(message).toHaveValue('Where is my crate?');
  await send.click();
  await expect(page.getByText('Support Ticket Sent')).toBeVisible();
  expect(sandbox.world.tickets).toHaveLength(1);
});

test('without a help desk, a message goes by mail: from an iPhone through the server', async ({
  page,
  sandbox,
}) => {
  sandbox.world.helpDesk = false;
  await openPhone(page, sandbox.url, 'ios');
  await page.evaluate(() => phoneDesk.answer('push_permission', 'allow'));
  await toHome(page);
  await page.locator('#nav_more').click();
  await page.locator('#menu_support').click();
  const send = page.getByRole('button', { name: 'Contact Support' });
  await page.getByRole('textbox', { name: 'Message' }).fill('Help');
  await expect(send).toBeDisabled();
  await page.getByLabel('Email').fill('rook@morvaine.test');
  // Words that have come back can be sent like any others.
  await page.locator('.support-close').click();
  await page.locator('#menu_support').click();
  await send.click();
  await expect(page.getByText('Your message is on its way.')).toBeVisible();
  expect(sandbox.world.tickets).toMatchObject([{ body: 'Help', from_email: 'rook@morvaine.test' }]);
  await expect(page.getByRole('textbox', { name: 'Message' })).toHaveValue('');

  // The card that says so leads home, and the page below it goes too.
  await page.getByRole('button', { name: 'Copy player ID' }).click();
  await page.locator('#card_container').getByRole('button', { name: 'Close' }).click();
  await expect(page.locator('#support_modal_wrapper')).toHaveCount(0);
  await expect(page.locator('#home_content')).toBeVisible();
});
