/*
 * Bundles the page module by itself, puts it into a running game and measures there how a list of
 * 200 rows is drawn and scrolled. The measuring happens in the browser and hands back plain
 * values, which are judged in the test.
 */
import { build } from 'esbuild';
import type * as uiPage from '../src/ui/page';
import { expect, test } from './game';
import { startAtHome } from './roads';

declare const ui: typeof uiPage;

// The measured piece comes into the page by itself.
test.use({ bypassCSP: true });

test('a list draws only what is near, scrolls to any row, and lets the tutorial light one up', async ({
  page,
}) => {
  await startAtHome(page);
  // The bundle stays in memory, and its footer hangs ui on globalThis, where the next evaluate can
  // reach it.
  const { outputFiles } = await build({
    entryPoints: ['src/ui/page.ts'],
    bundle: true,
    globalName: 'ui',
    footer: { js: 'globalThis.ui = ui;' },
    write: false,
  });
  await page.evaluate(outputFiles[0]!.text);
  const found = await page.evaluate(async () => {
    // The lengths go round by nines, from 1 sentence at index 0 to 33 at index 8, so rows differ
    // in height.
    const row = (_: unknown, index: number) =>
      `<li><button class="button row">${'A line of text. '.repeat(1 + (index % 9) * 4)}</button></li>`;
    const content = document.getElementById('game_content')!;
    content.innerHTML = `<ul class="list">${Array.from({ length: 200 }, row).join('')}</ul>`;
    const rows = [...content.querySelectorAll('button')];
    const frames = async () => {
      for (let frame = 0; frame < 9; frame++) await new Promise(requestAnimationFrame);
    };
    await frames();
    // Rows that aren't drawn are all as high as the last. Old browsers tell it in no other way.
    const heights = rows.map((each) => each.parentElement!.offsetHeight);
    const drawn = heights.filter((height) => height !== heights.at(-1)).length;
    ui.scrollPageTo(rows[150]!);
    await frames();
    const top = document.getElementById('page_wrapper')!.getBoundingClientRect().top;
    const distance = Math.abs(rows[150]!.getBoundingClientRect().top - top);
    // The lit row is the one after the row scrolled to, so it is in sight. The hit test must find
    // its button and not the overlay.
    rows[151]!.className += ' ftue-yellow-glow-highlight';
    content.insertAdjacentHTML('beforeend', '<div class="ftue-black-overlay"></div>');
    const { left, top: y } = rows[151]!.getBoundingClientRect();
    return { drawn, distance, lit: document.elementFromPoint(left + 20, y + 10) === rows[151] };
  });
  expect(found.drawn).toBeLessThan(60);
  expect(found.distance).toBeLessThan(2);
  expect(found.lit).toBe(true);
});
