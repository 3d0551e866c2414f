// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { AssetManager } from './asset_manager';
import { createFramework } from './facade';
import { FileSystem } from './file_system';
import { RemoteUpdater } from './remote_updater';

// An empty phone stands for a browser: no native service is there.
vi.mock('../phone', () => ({ phone: {} }));

const element = (id: string) => document.getElementById(id)!;
const panel = () =>
  element('framework_loading_panel').hidden ? 'hidden' : element('framework_loading_text').textContent;

let steps: unknown[];

/** Notes each step with what the loading panel says meanwhile. */
function follow(name: string, then?: () => void) {
  // The step is noted before `then` runs, so the panel's text is the one shown as the step begins.
  return async () => {
    steps.push([name, panel()]);
    then?.();
    return true as const;
  };
}

/**
 * A function, so that each use gets a fresh object and no test sees another's changes.
 */
const bootConfig = () => ({
  version: '1',
  framework_modules: ['qor_timer', 'qor_iap', 'qor_language'],
  framework_settings: {
    base_url: 'https://game.test/',
    local_only: true,
    base_url_local: 'http://local.test/',
  },
});

beforeEach(() => {
  steps = [];
  document.body.innerHTML = `<div id="framework_loading_panel" hidden>
    <b id="framework_loading_text"></b><span id="framework_loading_text_detail"></span></div>`;
  vi.stubGlobal('AppConfig', bootConfig());
  vi.stubGlobal('QorTimer', { init: follow('QorTimer') });
  // A module with both methods must be started by `qInit` alone; `never` would show up in the
  // steps otherwise.
  vi.stubGlobal('QorLanguage', { qInit: follow('QorLanguage'), init: follow('never') });
  // Spying on the prototypes reaches the instances that the framework makes for itself.
  vi.spyOn(FileSystem.prototype, 'qInitFileSystem').mockImplementation(follow('files'));
  vi.spyOn(RemoteUpdater.prototype, 'qUpdate').mockImplementation(follow('update'));
  vi.spyOn(AssetManager.prototype, 'qLinkAssetFiles').mockImplementation(
    follow('link', () => {
      // Linking swaps the global configuration, as the script of a newer release would. This one
      // names another server and leaves out the local settings.
      vi.stubGlobal('AppConfig', {
        ...bootConfig(),
        version: '2',
        framework_settings: { base_url: 'https://new.test/' },
      });
    }),
  );
});

test('starts step by step and ends with the configuration of the linked content', async () => {
  const framework = createFramework();
  await expect(framework.qInit(bootConfig())).resolves.toBe(true);
  // QorLanguage starts before QorTimer although the list names it last. `qor_iap` has no stub and
  // leaves no step, yet the start succeeds.
  expect(steps).toEqual([
    ['files', 'Initializing, please wait...'],
    ['link', 'Initializing, please wait...'],
    ['update', 'Updating Content...'],
    ['QorLanguage', 'Loading Game...'],
    ['QorTimer', 'Loading Game...'],
  ]);
  // A release must not lead phones to servers that the shipped page can't call.
  const source = expect.objectContaining({ game_server: 'https://game.test/' });
  // By the time of the update the linked configuration already names the new server, so the source
  // must have been taken from the boot configuration.
  expect(RemoteUpdater.prototype.qUpdate).toHaveBeenCalledWith(expect.anything(), source);
  expect(panel()).toBe('hidden');
  expect(framework.config('version')).toBe('2');
  // The linked settings lack `local_only` and `base_url_local`, so both must have survived from
  // the boot configuration, and together they decide `base_url`.
  expect(framework.config('framework.local_only')).toBe(true);
  expect(framework.config('base_url')).toBe('http://local.test/');
});

test('a step that fails ends the start with its reason', async () => {
  // The module's own reason, `no language`, is replaced by a general one for the caller.
  vi.stubGlobal('QorLanguage', { qInit: () => Promise.reject('no language') });
  const framework = createFramework();
  await expect(framework.qInit(bootConfig())).rejects.toBe('module_load_error');
  // QorTimer comes after QorLanguage, so a failure there must keep it from starting at all.
  expect(steps).not.toContainEqual(['QorTimer', 'Loading Game...']);
  expect(framework.isModuleLoaded('QorTimer')).toBe(false);
  // The panel stays up, since the game behind it isn't ready.
  expect(panel()).toBe('Loading Game...');
});

test('waits for a connection and says so', async () => {
  // The timers are faked before the framework exists, so the wait for a connection runs on the
  // test's time.
  vi.useFakeTimers();
  const framework = createFramework();
  framework.isConnected = vi.fn(() => false);
  const started = vi.fn();
  // Awaiting this would hang the test, as the start can't go on before the connection is back.
  framework.qInit(bootConfig()).then(started);
  await vi.advanceTimersByTimeAsync(1000);
  expect(panel()).toBe('No Connection Detected');
  expect(started).not.toHaveBeenCalled();

  vi.mocked(framework.isConnected).mockReturnValue(true);
  // The connection must be noticed, and the whole start run through, within these 250 ms.
  await vi.advanceTimersByTimeAsync(250);
  expect(started).toHaveBeenCalled();
  vi.useRealTimers();
});
