// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import type { Framework } from '../framework/types';
import { Model } from './model';
import { QorView, type Taps } from './qor_view';
import { QorViewManager } from './qor_view_manager';

const framework = {
  log: vi.fn(),
  generateID: () => Math.random().toString(36),
  parseNameSpaces: (name: string) => ({ Panel, Late })[name],
  unsubscribe: vi.fn(),
  plugin: (_module: string, _method: string, [view]: [QorView]) => QorViewManager.deactivateView(view),
} as unknown as Framework;

class Panel extends QorView {
  override selector = '#panel';
  override events: Taps<Panel> = {
    'click .row': 'row',
    'click .buy': 'buy',
    click: 'panel',
    'focus input': 'field',
    'click .close': 'clean',
  };
  calls: string[] = [];
  answer: unknown;
  override postInit = vi.fn();

  row = (_event: Event, element: Element) => this.calls.push(element.id);
  buy = () => {
    this.calls.push('buy');
    return this.answer;
  };
  panel = () => this.calls.push('panel');
  field = () => this.calls.push('field');
}

class Late extends QorView {}

const page =
  '<div id="panel"><div class="row" id="r1"><a class="buy"><i>Buy</i></a></div>' +
  '<div class="row disabled"><a class="buy" id="off">Buy</a></div><input><b class="close"></b></div>';

const tap = (selector: string) => document.querySelector<HTMLElement>(selector)!.click();

beforeEach(() => {
  document.body.innerHTML = page;
  globalThis.persistent_views = { panel: 'Panel' };
  QorViewManager.init(framework);
});

test('taps reach the innermost element first, until a method returns false', () => {
  const view = QorViewManager.newView('Panel') as Panel;
  tap('.buy i');
  expect(view.calls.splice(0)).toEqual(['buy', 'r1', 'panel']);
  view.answer = false;
  const outside = vi.fn();
  document.body.addEventListener('click', outside, { once: true });
  tap('.buy i');
  expect(view.calls.splice(0)).toEqual(['buy']);
  expect(outside).not.toHaveBeenCalled();
  tap('#off');
  document.querySelector('input')!.focus();
  expect(view.calls).toEqual(['field']);
});

test('taps follow the view to another element and work for what is drawn later', () => {
  const view = QorViewManager.newView('Panel') as Panel;
  document.body.insertAdjacentHTML('beforeend', '<div id="7_panel"></div>');
  view.setElement('#7_panel');
  view.el.innerHTML = '<p class="row" id="r7"></p>';
  tap('#r7');
  tap('#r1');
  expect(view.calls).toEqual(['r7', 'panel']);
});

test('a persistent view is made once; options run its postInit again', () => {
  const view = QorViewManager.getPersistentView('panel') as Panel;
  expect(QorViewManager.getPersistentView('panel')).toBe(view);
  expect(view.postInit.mock.calls).toEqual([[{}]]);
  QorViewManager.getPersistentView('panel', 'Panel', { a: 1 });
  expect(view.postInit.mock.calls).toEqual([[{}], [{ a: 1 }]]);
  expect(QorViewManager.fetchView('panel')).toBe(view);
  expect(QorViewManager.getPersistentView('nothing', 'Nothing')).toBe(false);
});

test('clean releases the view, its children and all that it follows, and nothing of others', () => {
  const view = QorViewManager.newView('Panel') as Panel;
  const child = QorViewManager.newView('Late') as QorView;
  const other = QorViewManager.newView('Late') as QorView;
  const callback = { execute() {}, disable: vi.fn(), destroy() {} };
  const model = new Model({ cash: 1 });
  const heard = vi.fn();
  view.attachChild(child);
  view.attachCallback(callback);
  view.listenTo(model, 'change:cash', heard);
  other.listenTo(model, 'change:cash', heard);

  tap('.close');
  expect([view, child, other].map((each) => each.canExecuteCallback())).toEqual([false, false, true]);
  expect(callback.disable).toHaveBeenCalled();
  expect(framework.unsubscribe).toHaveBeenCalledWith(view);
  expect(document.getElementById('panel')).toBeNull();
  expect(view.calls).toEqual([]);
  model.set('cash', 2);
  expect(heard).toHaveBeenCalledTimes(1);
});
