/*
 * Tests the lookup of things by name: plug-in modules through a ModuleLoader, shared objects and
 * dotted names through the framework. Classes and modules are stubbed as globals, because that is
 * where the code looks for them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createFramework } from './facade';
import { ModuleLoader } from './module_loader';
import type { Framework } from './types';

let framework: Framework;

beforeEach(() => {
  framework = createFramework();
  framework.err = vi.fn();
});

test('calls reach loaded modules, and their faults reach nobody but the report', async () => {
  const loader = new ModuleLoader(framework);
  // The list is taken from its end, so `qor_iap` comes first. It has no class name and is passed
  // over, and `qor_share` still loads.
  framework.extendConfigValues({ framework_modules: ['qor_share', 'qor_iap'] });
  vi.stubGlobal('QorShare', {
    init() {},
    sum: (a: number, b: number) => a + b,
    later: async (value: string) => value,
    refuse: () => Promise.reject('cancelled'),
  });
  // Before loading both ways of calling refuse, and neither writes a report, as the check further
  // down shows.
  expect(loader.plugin('QorShare', 'sum', [1, 2])).toBe(false);
  await expect(loader.qPlugin('QorShare', 'later')).rejects.toBe(false);
  await loader.qLoadOptionalModules();
  expect(loader.isModuleRegistered('qor_share')).toBe(true);

  expect(loader.plugin('QorShare', 'sum', [1, 2])).toBe(3);
  await expect(loader.qPlugin('QorShare', 'later', ['x'])).resolves.toBe('x');
  expect(framework.err).not.toHaveBeenCalled();

  // Three different faults follow: a method that isn't there, a promise that rejects and a method
  // that returns no promise.
  expect(loader.plugin('QorShare', 'missing')).toBe(false);
  await expect(loader.qPlugin('QorShare', 'refuse')).rejects.toBe('cancelled');
  // The same method worked through plugin above; a promise call insists on a promise.
  await expect(loader.qPlugin('QorShare', 'sum', [1, 2])).rejects.toThrow('no promise');
  expect(framework.err).toHaveBeenCalledTimes(3);
});

test('a shared object is created once, by the first who names its class', () => {
  vi.stubGlobal('StatsModel', class StatsModel {});
  // Without a class name nothing can be created, so an unknown object gives false.
  expect(framework.fetchObject('stats')).toBe(false);
  const stats = framework.fetchObject('stats', 'StatsModel');
  expect(stats).toBeTruthy();
  // Once the object exists its own name is enough, and the same instance comes back.
  expect(framework.fetchObject('stats')).toBe(stats);
  framework.deleteObject('stats');
  expect(framework.fetchObject('stats')).toBe(false);
});

test('dotted names are resolved member by member', () => {
  vi.stubGlobal('game', { models: { User: 'found' } });
  framework.log = vi.fn();
  expect(framework.parseNameSpaces('game.models.User')).toBe('found');
  // A missing last member gives undefined without a log line; a gap further up gives null and is
  // logged.
  expect(framework.parseNameSpaces('nothing')).toBeUndefined();
  expect(framework.parseNameSpaces('')).toBeNull();
  expect(framework.log).not.toHaveBeenCalled();
  expect(framework.parseNameSpaces('game.missing.User')).toBeNull();
  // The line names the path up to the first gap, not the whole name that was asked for.
  expect(framework.log).toHaveBeenCalledWith('Util :: Unable to resolve game.missing');
});
