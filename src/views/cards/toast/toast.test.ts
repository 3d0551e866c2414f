// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { joinTemplates } from '../../../../scripts/templates';
import { testBed } from '../../../app/test_bed';
import { framework } from '../../../plugins/framework';
import { QorTemplateManager } from '../../../plugins/qor_template_manager';
import { toast } from '../../../ui/toast';
import { GenericResponseView } from './generic_response_view';

test('a toast takes the place of the one before, says its text as it stands, and stays its whole time', async () => {
  const bed = testBed();
  document.body.innerHTML = `<div id="template_container">${await joinTemplates(import.meta.dirname)}</div>`;
  await QorTemplateManager.qInit(framework);
  document.body.innerHTML = '<div id="mobile_wrapper"></div>';
  bed.build('generic_response_view', new GenericResponseView());
  vi.useFakeTimers();
  toast.success('Gift sent');
  vi.advanceTimersByTime(3000);
  toast.failure('<b>Rook</b> is gone');
  vi.advanceTimersByTime(3900);
  expect(document.body.textContent?.trim()).toBe('<b>Rook</b> is gone');
  vi.advanceTimersByTime(500);
  expect(document.body.textContent?.trim()).toBe('');
  vi.useRealTimers();
});
