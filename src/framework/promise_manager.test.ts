/*
 * Checks that `PromiseManager` refuses work outside `dev`, keeps the first of two promises, and
 * forgets a cleared one.
 */
import { expect, test, vi } from 'vitest';
import { PromiseManager } from './promise_manager';

test('holds one promise at a time, and only for developers', () => {
  let env = 'prod';
  const framework = { log: vi.fn(), err: vi.fn(), config: () => env };
  const manager = new PromiseManager(framework as never);
  const [first, second] = [
    { resolve: vi.fn(), reject: vi.fn() },
    { resolve: vi.fn(), reject: vi.fn() },
  ];
  // Refused in `prod`, which is the first error; `resolve` then finds nothing pending in `dev`,
  // which is the second.
  manager.registerPromise(first);
  env = 'dev';
  manager.resolve();
  expect(framework.err).toHaveBeenCalledTimes(2);

  manager.registerPromise(first);
  manager.registerPromise(second);
  manager.resolve('done');
  expect(first.resolve).toHaveBeenCalledWith('done');
  expect(second.resolve).not.toHaveBeenCalled();

  manager.registerPromise(second);
  manager.clear();
  manager.reject();
  expect(second.reject).not.toHaveBeenCalled();
});
