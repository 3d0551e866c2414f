import type { Page } from '@playwright/test';
import { expect, test } from './game';
import { followFromOutside, startAt, startAtHome } from './roads';

test.use({ hasTouch: true });

/** Hangs both bars into the page, as a list screen does. What they report is kept in `chosen`. */
async function hangFilters(page: Page): Promise<void> {
  await startAtHome(page);
  await page.evaluate(() => {
    const chosen: unknown[] = [];
    // Home's title brings a warning that hangs over the top of the page.
    _framework!.getPersistentView('header').setTitle('RIVALS');
    Object.assign(globalThis, { chosen });
    document.getElementById('game_content')!.innerHTML = '<div id="one"></div><div id="many"></div>';
    const items = ['Newest', 'Strongest', 'Nearest'].map((name, key) => ({ key, name }));
    const filter = _framework!.getPersistentView('filter_view', 'FilterView', {
      filter_item_list: items,
      filter_div: 'one',
      view_name: 'rival',
      callback: (key: unknown) => chosen.push(key),
    });
    filter.render();
    const bar = _framework!.newView('MultiDropdownView', {
      multi_dropdown_div: 'many',
      multi_dropdown_content: [
        { key: 'sort', name: 'SORT', header_title: 'SORT BY', data: items },
        { key: 'order', name: 'ORDER', header_title: 'ORDER BY', data: items.slice(0, 2) },
      ],
      callback: (categories: { data: { key: unknown; active: boolean }[] }[]) =>
        chosen.push(categories.map(({ data }) => data.find((entry) => entry.active)?.key)),
    });
    bar.render();
  });
}

const chosen = (page: Page) => page.evaluate(() => (globalThis as unknown as { chosen: unknown[] }).chosen);

test('one choice, with mouse, finger and keyboard', async ({ page }) => {
  await hangFilters(page);
  const bar = page.locator('#filter_header');
  const list = page.getByRole('listbox', { name: 'SORT RIVALS BY' });

  await bar.click();
  await list.getByRole('option', { name: 'Strongest' }).click();
  await expect(bar).toContainText('Strongest');
  await bar.tap();
  await expect(list.getByRole('option', { selected: true })).toHaveText(/Strongest/);
  await list.getByRole('option', { name: 'Nearest' }).tap();
  await expect(list).toBeHidden();

  await page.keyboard.press('Enter');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(bar).toContainText('Newest');
  await page.keyboard.press('Enter');
  await page.keyboard.press('ArrowUp');
  await page.keyboard.press('Escape');
  await expect(list).toBeHidden();
  await expect(bar).toBeFocused();
  expect(await chosen(page)).toEqual([1, 2, 0]);
});

test('a choice in each category, and a tap from one to the next', async ({ page }) => {
  await hangFilters(page);
  const sort = page.getByRole('button', { name: 'SORT', exact: true });
  const order = page.getByRole('button', { name: 'ORDER', exact: true });
  const list = page.getByRole('listbox');

  await sort.tap();
  await list.getByRole('option', { name: 'Nearest' }).tap();
  await sort.click();
  // The open list lies over the bar.
  await order.click({ force: true });
  await expect(list).toHaveAccessibleName('ORDER BY');
  await page.keyboard.press('End');
  await page.keyboard.press('Enter');
  await expect(list).toBeHidden();
  await expect(order).toBeFocused();
  expect(await chosen(page)).toEqual([
    [2, 0],
    [2, 1],
  ]);
});

test('a link from outside leads on from an open list, which stays behind', async ({ page }) => {
  await startAt(page, 'news_view');
  const bar = page.locator('#filter_header');
  const list = page.getByRole('listbox');
  await bar.tap();
  await expect(list).toBeInViewport();
  await followFromOutside(page, 'battle');
  await page.locator('.fighter-row').first().waitFor();
  await expect(list).toHaveCount(0);
  await page.locator('#header_back').click();
  await bar.tap();
  await expect(list).toBeInViewport();
});

test("a page's filter is in use again after others have lain over it", async ({ page, sandbox }) => {
  await startAt(page, 'news_view');
  const bar = page.locator('#game_content #filter_header');
  await expect(bar).toContainText('All Events');
  await page.evaluate(() => DrovekMobile.openScreen('leaderboard_view'));
  const over = page.locator('#layers');
  await over.locator('#filter_header').click();
  await page.getByRole('option', { name: 'Hitlist' }).click();
  await expect(over.locator('#filter_header')).toContainText('Hitlist');
  await page.locator('#leaderboard_header_back').click();

  await page.locator('#chat_footer_contents').click();
  await over.locator('#filter_header').click();
  await page.getByRole('option', { name: 'Jobs' }).click();
  await page.locator('#chat_close_button').click();

  await bar.click();
  await page.getByRole('option', { name: 'Fight Updates' }).click();
  await expect(bar).toContainText('Fight Updates');
  await expect
    .poll(() => sandbox.requests.map(({ path }) => path))
    .toContain('load_social_new/personal/battle_update');
});
