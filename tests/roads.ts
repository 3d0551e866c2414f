import type { Page } from '@playwright/test';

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
