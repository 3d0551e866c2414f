/*
 * Checks callbacks, channels and one-shot listeners through a whole framework, made anew in each
 * test so that no subscriber or listener carries over. Callbacks come first because the listeners
 * are built from them. Recorded calls are mostly compared as complete lists, so an extra or
 * misplaced run fails as well as a missing one.
 */
import { expect, test, vi } from 'vitest';
import { createFramework } from './facade';
import type { Framework } from './types';

test('a callback runs with its own arguments and those of a list', () => {
  const framework = createFramework();
  const fn = vi.fn();
  const callback = framework.newCallback({ fn, scope: {}, args: [1] });
  // A single value isn't passed on; only the items of a list are added after the callback's own
  // arguments.
  callback.execute(5);
  callback.execute([5]);
  expect(fn.mock.calls).toEqual([[1], [1, 5]]);
});

test('a callback is silent once its component is gone', () => {
  const framework = createFramework();
  const fn = vi.fn();
  const view = { framework: null as Framework | null, attachCallback: vi.fn() };
  const ordinary = framework.newCallback({ fn, scope: view, args: ['ordinary'] });
  const persistent = framework.newCallback({ fn, scope: view, args: ['persistent'], persistent: true });
  expect(view.attachCallback.mock.calls).toEqual([[ordinary], [persistent]]);

  for (const callback of [ordinary, persistent]) callback.disable();
  for (const callback of [ordinary, persistent]) callback.execute();
  expect(fn.mock.calls).toEqual([['persistent']]);

  // Nothing but this line lies between the persistent run that counted and the one that must not,
  // so the scope's framework is what decides.
  view.framework = null;
  persistent.execute();
  expect(fn).toHaveBeenCalledTimes(1);
});

test('an error in a callback is reported and goes no further', () => {
  const framework = createFramework();
  // The callback reports through the framework object, so a replacement put there after creation
  // is the one it calls.
  framework.err = vi.fn();
  const fail = () => {
    throw new Error('broken');
  };
  framework.newCallback({ fn: fail, scope: { view_name: 'HomeView' }, args: [] }).execute();
  expect(framework.err).toHaveBeenCalledWith(
    'Callback :: execute :: cb_fn apply failed',
    expect.objectContaining({ fn_def: 'fail', view_name: 'HomeView' }),
  );
});

test('events reach each subscriber of the channel once, in order', () => {
  const framework = createFramework();
  const heard: unknown[] = [];
  const subscriber = (name: string, then?: () => void) => ({
    handleEvent(event: string, data: unknown) {
      heard.push([name, event, data]);
      then?.();
    },
  });
  const late = subscriber('late');
  const removed = subscriber('removed');
  const first = subscriber('first', () => {
    framework.unsubscribe(removed);
    framework.subscribe(late, 'app');
  });
  framework.subscribe(first, ['app', 'system']);
  framework.subscribe(removed, 'app');
  // Joining app a second time must add nothing, or the first event would be heard twice.
  framework.subscribe(first, 'app');

  framework.notify('context_changed', 'app', { context: 'home' });
  expect(heard).toEqual([['first', 'context_changed', { context: 'home' }]]);
  framework.notify('app_resigning', 'system');
  expect(heard[1]).toEqual(['first', 'app_resigning', {}]);
  framework.notify('helped', 'goals');
  expect(heard).toHaveLength(2);
});

test('one-shot listeners run once, with those that join meanwhile', () => {
  const framework = createFramework();
  const ran: string[] = [];
  const listener = (name: string, then?: () => void) =>
    framework.newCallback({
      fn: () => {
        ran.push(name);
        then?.();
      },
      scope: {},
      args: [],
    });
  framework.listenFor(
    'user_saved',
    listener('first', () => framework.listenFor('user_saved', listener('joined'))),
  );
  framework.listenFor('user_saved', listener('second'));
  // The queue holds first and second; running first appends joined, which the same trigger still
  // reaches. The next trigger finds the queue empty.
  framework.trigger('user_saved');
  framework.trigger('user_saved');
  expect(ran).toEqual(['first', 'second', 'joined']);

  framework.listenFor('user_saved', listener('dropped'));
  framework.stopListenFor('user_saved');
  framework.trigger('user_saved');
  expect(ran).toHaveLength(3);
});
