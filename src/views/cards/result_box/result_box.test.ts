// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { joinTemplates } from '../../../../scripts/templates';
import { testBed } from '../../../app/test_bed';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorTemplateManager } from '../../../plugins/qor_template_manager';
import { showPurchase } from '../../../ui/result_box';
import { ItemPurchaseResponseView } from './item_purchase_response_view';

const templates = await joinTemplates(import.meta.dirname);

let bed: ReturnType<typeof testBed>;
const box = () => document.querySelector('.result-box');
const find = (id: string) => document.getElementById(`bb_item_purchase_response_${id}`);

beforeEach(async () => {
  bed = testBed();
  vi.spyOn(QorLanguage, 'extend').mockImplementation((_, variables) => variables as never);
  vi.spyOn(QorLanguage, 'fetch').mockImplementation((key) => key.split('.')[1]!);
  document.body.innerHTML = `<div id="template_container">${templates}</div>`;
  await QorTemplateManager.qInit(framework);
  document.body.innerHTML = '<div id="layers"></div>';
  bed.build('item_purchase_response_view', new ItemPurchaseResponseView());
  bed.context.resetContext('shop_view');
});

test.each([
  [undefined, 'green', '-1,200 credit_long'],
  [true, 'green', '-1,200 credit_long'],
  ['true', 'green', '-1,200 credit_long'],
  [false, 'red', undefined],
  ['false', 'red', undefined],
  [0, 'red', undefined],
  ['0', 'red', undefined],
])('a txn of %j makes a %s box, and only a success was paid for', (txn, color, spent) => {
  showPurchase({ txn, msg: 'Crowbar', cost: 1200, is_offer: true, should_arm: true });
  expect(box()?.classList).toContain(`bg-battle-response-${color}`);
  expect(box()?.querySelector('li')?.textContent?.trim()).toBe(spent);
  expect(Boolean(find('arm'))).toBe(color === 'green');
});

test.each([
  [false, 'refused'],
  [true, 'done'],
])('a txn of %j without words gets those of the game', (txn, words) => {
  showPurchase({ txn });
  expect(box()?.textContent?.trim()).toBe(words);
});

test('one tap, or the back button, closes it; the next takes its place', () => {
  showPurchase({ msg: 'Crowbar' });
  showPurchase({ msg: 'Jeep' });
  expect(document.body.textContent).not.toContain('Crowbar');
  (box() as HTMLElement).click();
  expect(box()).toBeNull();
  showPurchase({ msg: 'Jeep' });
  bed.context.revertContext();
  expect(box()).toBeNull();
});

test('a purchase that needs more income leads to the properties', () => {
  showPurchase({ txn: true, error_code: '2' });
  expect(find('city')).toBeNull();
  showPurchase({ txn: false, error_code: '2' });
  expect(find('city')).not.toBeNull();
});

test('when cash is short, the red panel says so instead', () => {
  showPurchase({ txn: false, msg: 'Too dear', diff: 500 });
  expect(box()).toBeNull();
  expect(bed.calls).toContain('attribute_response_panel_view.render');
});
