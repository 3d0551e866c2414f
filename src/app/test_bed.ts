/*
 * Builds a framework for tests that keeps screens, storage and server answers in memory, and hands
 * it to the plugins. A call on a view passes through a recording proxy into `calls`, a request
 * through `ask` into `requests`, while `does` and `answers` decide what comes back. The framework
 * reads these fields of the one `bed` object at the time of each call, so a test can change them
 * after setup. `log`, `err` and `notify` are the exception: they are taken over once, so a test
 * has to configure these mocks instead of replacing them.
 */
import { vi } from 'vitest';
import type { CallbackSpec, Framework, RequestOptions } from '../framework/types';
import { adoptFramework } from '../plugins/framework';
import { QorLanguage } from '../plugins/qor_language';
import { QorView } from '../plugins/qor_view';
import { contextSettings } from './config/context_settings';
import { ContextModel } from './models/context_model';

/**
 * An app whose views write down what is asked of them, as `shop_view.loadLoot`.
 * The server answers with what `answers` holds for a path, and an error there is a failure.
 */
export function testBed() {
  // Keeps one object for each key, so repeated lookups meet the same view. `build` overwrites the
  // entry.
  const views = new Map<string, object>();
  const bed = {
    context: new ContextModel(),
    player: { is_valid: true, user_id: 7, faction_id: 12, name: 'Ash' } as Record<string, unknown>,
    settings: { boss_default: 'coop' } as Record<string, unknown>,
    calls: [] as string[],
    requests: [] as { path: string; options: RequestOptions }[],
    answers: {} as Record<string, unknown>,
    /** What a view does besides. */
    does: {} as Record<string, (...args: unknown[]) => unknown>,
    /** Views that nobody has made yet. Nothing is locked. */
    absent: new Set(['gated_features_view']),
    stored: {} as Record<string, string>,
    target: 'android',
    log: vi.fn(),
    err: vi.fn(),
    notify: vi.fn(),
  };

  const view = (key: string): object =>
    new Proxy(
      {},
      {
        // Reading a property records nothing; only calling the function does. `does` is looked up
        // at the call, so a behaviour added later still counts.
        get(_, name) {
          const operation = `${key}.${String(name)}`;
          return (...args: unknown[]) => {
            bed.calls.push(operation);
            return bed.does[operation]?.(...args);
          };
        },
      },
    );
  const viewOf = (key: string) => {
    if (!views.has(key)) views.set(key, view(key));
    return views.get(key);
  };

  const framework = {
    log: bed.log,
    err: bed.err,
    notify: bed.notify,
    subscribe: () => {},
    unsubscribe: () => {},
    // `context.x` looks up `x` in the context settings. Other keys come from `settings`, where a
    // missing one gives false but 0 or an empty text stays.
    config: (key: string) =>
      key.startsWith('context.')
        ? contextSettings[key.slice('context.'.length) as keyof typeof contextSettings]
        : (bed.settings[key] ?? false),
    currentTarget: () => bed.target,
    getString: (key: string) => bed.stored[key] ?? false,
    writeString(key: string, value: string) {
      bed.stored[key] = value;
    },
    getObject: (key: string) => JSON.parse(bed.stored[key] ?? 'false'),
    writeObject(key: string, value: unknown) {
      bed.stored[key] = JSON.stringify(value);
    },
    deleteItem(key: string) {
      delete bed.stored[key];
    },
    // A stored "12" gives 12, while "0", a missing key and text that is no number all give false.
    getInteger: (key: string) => Number(bed.stored[key]) || false,
    writeInteger: (key: string, value: number) => {
      bed.stored[key] = String(value);
    },
    getDeepLinkParams: () => false,
    getNetwork: () => 'fb',
    getSession: () => 1,
    isNetworkUnlocked: () => true,
    inTurn: (work: () => void) => work(),
    giveUpRequests: () => {},
    serverNow: () => Date.now(),
    isNativeApp: () => false,
    plugin: () => false,
    fetchView: (key: string) => !bed.absent.has(key) && viewOf(key),
    // Makes the view even when its key is in `absent`, which only `fetchView` heeds.
    getPersistentView(key: string, _name?: string, options?: object) {
      const found = viewOf(key);
      if (options && found instanceof QorView) found.postInit(options);
      return found;
    },
    newObject: view,
    fetchObject: (key: string) =>
      key === 'context'
        ? bed.context
        : key === 'user' && { get: (field: string) => bed.player[field], isInFtue: () => false },
    // Only an array adds arguments: with args [1], `execute([2, 3])` calls `fn(1, 2, 3)`, but
    // `execute(2)` calls `fn(1)`.
    newCallback: ({ fn, args }: CallbackSpec) => ({
      execute: (extra: unknown) => fn(...args, ...(Array.isArray(extra) ? extra : [])),
    }),
    // The path must match a key of `answers` exactly. A missing or falsy answer counts as dropped.
    ask: async (path: string, options: RequestOptions) => {
      bed.requests.push({ path, options });
      const answer = bed.answers[path];
      if (answer instanceof Error) return { state: 'failed', reason: answer };
      return answer ? { state: 'answered', answer } : { state: 'dropped' };
    },
  } as unknown as Framework;
  adoptFramework(framework);
  // Without a dictionary every text is empty.
  Object.assign(QorLanguage, { framework });
  /** Puts a real view in the place of one that only writes down what is asked of it. */
  const build = <V extends QorView>(key: string, real: V): V => {
    real.framework = framework;
    // Registered before `postInit`, so that a lookup of this key during the setup already finds
    // the real view.
    views.set(key, real);
    real.postInit({});
    return real;
  };
  bed.context.init(framework);
  // Extends `bed` itself, because a copy would cut the test's changes off from the framework.
  return Object.assign(bed, { build });
}

/** Lets the answers under way arrive. */
export const answersArrive = (): Promise<void> => new Promise((resolve) => setTimeout(resolve));
