// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { testBed } from '../../../app/test_bed';
import { NewFtueHostCharPanelView } from './new_ftue_host_char_panel_view';

vi.mock('../../../plugins/qor_language', () => ({ QorLanguage: { fetch: () => 'NEXT' } }));
vi.mock('../../../plugins/qor_template_manager', () => ({
  QorTemplateManager: {
    html: () =>
      `<div id="host_char_contents"><div id="bb_close_panel">
        <p id="speech_bubble_text"></p><button id="ftue_host_next" hidden></button></div></div>`,
  },
}));
vi.useFakeTimers();

const panel = () => document.getElementById('bb_close_panel');
const says = () => document.getElementById('speech_bubble_text')?.innerHTML;

let host: NewFtueHostCharPanelView;

beforeEach(() => {
  testBed();
  document.body.innerHTML = '<div id="layers"></div>';
  host = new NewFtueHostCharPanelView();
});

test('the host says one text after another, at the pace of the player, and then the tutorial goes on', () => {
  const callback = vi.fn();
  host.render(['One', 'Two <b>points</b>', 'Three'], { callback, scope: host, args: ['next'] });
  expect(says()).toBe('One');
  panel()!.click();
  expect(says()).toBe('Two <b>points</b>');
  expect(document.activeElement?.id).not.toBe('ftue_host_next');
  vi.advanceTimersByTime(1000);
  expect(document.activeElement?.id).toBe('ftue_host_next');
  (document.activeElement as HTMLElement).click();
  expect(says()).toBe('Three');
  expect(callback).not.toHaveBeenCalled();
  panel()!.click();
  expect(panel()).toBeNull();
  expect(callback.mock.calls).toEqual([['next']]);
});

test('what follows may bring the host back at once', () => {
  host.render(['One'], { callback: () => host.render(['Two']), scope: host });
  panel()!.click();
  expect(says()).toBe('Two');
  panel()!.click();
  expect(panel()).toBeNull();
});
