import type { Page } from '@playwright/test';

export type PhoneKind = 'android' | 'ios' | 'amazon-fireos';

/** Under the name localhost the game would hear nothing of the phone. */
export async function openPhone(page: Page, url: string, kind: PhoneKind): Promise<void> {
  await page.goto(`${url.replace('localhost', '127.0.0.1')}/?phone=${kind}`);
  await page.waitForFunction(() => _framework);
}

/** Ways that players take: tests, screenshots and benchmarks start from these. */
export async function signIn(page: Page, email = 'player@morvaine.test', password = 'morvaine') {
  await page.locator('#tp_login').click();
  await page.locator('#tp_login_email').fill(email);
  await page.locator('#tp_login_pass').fill(password);
  await page.locator('#tp_login_submit').click();
}

export async function toHome(page: Page): Promise<void> {
  await signIn(page);
  await page.locator('#home_content').waitFor();
}
