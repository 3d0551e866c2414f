// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { answersArrive, testBed } from '../../../app/test_bed';
import { ForumView } from './forum_view';

const bed = testBed();
const forum = bed.build('forum_view', new ForumView());
const reload = vi.fn();
vi.stubGlobal('location', { reload });
const does = {
  clearLocalStorage: vi.fn(() => {
    bed.stored = {};
  }),
  qLogout: vi.fn(async () => true),
  resetObjects: vi.fn(),
  activeMonitor: vi.fn(),
  setFlag: vi.fn(),
};
Object.assign(forum.framework, does);

test('an option is carried out once the server grants it; what was paid for outlives a fresh start', async () => {
  document.body.innerHTML = '<input id="forum_button_data" value="1204">';
  bed.stored = { current_room: 'world', qor_purchaseObjects: '{"GPA.1":{}}' };
  forum.optionResponse({ response: false, option: 1 });
  forum.optionResponse({ response: 'false', option: 1 });
  forum.optionResponse({ response: true, option: 4 });
  expect([does.qLogout.mock.calls, does.setFlag.mock.calls]).toEqual([[], []]);

  forum.optionResponse({ response: true, option: 3 });
  expect(does.activeMonitor).toHaveBeenCalledOnce();
  expect(does.setFlag).toHaveBeenCalledWith('active_monitor');

  forum.optionResponse({ response: 1, option: '2' });
  await answersArrive();
  expect(bed.stored).toEqual({ qor_purchaseObjects: '{"GPA.1":{}}', alt_login_id: '1204' });
  expect(reload).toHaveBeenCalledOnce();
});
