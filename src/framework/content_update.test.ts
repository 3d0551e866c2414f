// @vitest-environment jsdom
import { Blob } from 'node:buffer';
import { generateKeyPairSync } from 'node:crypto';
import { beforeEach, expect, test, vi } from 'vitest';
import { layOutRelease, publicHalf } from '../../scripts/lay_out_release';
import type { Phone } from '../phone';
import { Disk } from '../phone/test_disk';
import { AssetManager } from './asset_manager';
import { createFramework } from './facade';
import { FileSystem } from './file_system';
import { contentFiles, contentFolders } from './release_list';
import { RemoteUpdater } from './remote_updater';

const phone = vi.hoisted(() => ({}) as { -readonly [Service in keyof Phone]: Phone[Service] });
vi.mock('../phone', () => ({ phone }));

const paths = contentFiles.map(({ key, name }) => `${contentFolders[key]}/${name}`);
/**
 * Signs the releases. `start` gives the client its public half, so a release signed with another
 * key must be refused.
 */
const key = generateKeyPairSync('ec', { namedCurve: 'P-256' }).privateKey;
const name = { target: 'android', env: 'prod', version: '3.17.0.1' };
/**
 * The first word names the build, which `buildOf` reads back from the disk. Templates end in
 * '</script>', so that a half-written file can be told from a whole one.
 */
const contentOf = (build: string, path: string) =>
  `${build} ${path} version:"3.17.0.0"${path.endsWith('.html') ? '</script>' : ''}`;
const updated = async (path: string) => contentOf('updated', path);

let disk: Disk;
let release: Map<string, string>;
let offered: string;
let running: string;
const indicator = vi.fn();
/** Local storage as it reached the disk before this start. */
let stored: Record<string, string>;

beforeEach(async () => {
  install();
  offered = name.version;
  release = await layOutRelease(updated, name, key);
  vi.stubGlobal('Blob', Blob);
  vi.stubGlobal('fetch', async (address: string) => {
    const [folder, file] = address.split(/(?<=\/prod\/[\d.]+)\//);
    const text = folder === `cdn/game/android/prod/${offered}` ? release.get(file!) : undefined;
    return new Response(text, { status: text === undefined ? 404 : 200 });
  });
});

function install() {
  disk = new Disk(paths.map((path) => [`app/www/${path}`, contentOf('shipped', path)]));
  Object.assign(phone, { files: disk, device: { platform: 'Android' } });
  localStorage.clear();
  document.body.innerHTML = '<div id="linked_code_container"></div><div id="template_container"></div>';
  // jsdom does not load linked files by default, so each element added to the container is told
  // that it has loaded; code waiting for that event would otherwise hang. Each install replaces
  // the container and so needs a new observer.
  new MutationObserver(([change]) => {
    for (const element of change!.addedNodes) element.dispatchEvent(new Event('load'));
  }).observe(document.getElementById('linked_code_container')!, { childList: true });
}

/**
 * Reads a flag and removes it, so that it counts for one start only.
 */
const take = (flag: string) => {
  const set = localStorage.getItem(flag) === 'true';
  localStorage.removeItem(flag);
  return set;
};

/** Starts the app as the loader does, up to the content that it then runs. */
async function start(settings: object = {}): Promise<unknown> {
  // Copied before this start writes anything, so that a test can undo the writes of a start that
  // was killed.
  stored = { ...localStorage };
  // Without a recorded version this is the first start, and nothing but the shipped content can be
  // run.
  if (!localStorage.getItem('current_version')) localStorage.setItem('force_local_only', 'true');
  localStorage.setItem('current_version', '3.17');
  const local_only = localStorage.getItem('force_local_only') === 'true';
  // Noted before any content is moved: this is the build that the start has settled on, and later
  // checks compare the disk with it.
  running = local_only ? 'shipped' : buildOf('scripts/framework.js');
  // A reload only settles this promise. The race at the end lets the start finish on it without
  // waiting for the updater.
  const reloaded = new Promise((resolve) => {
    vi.stubGlobal('location', { reload: () => resolve('reloaded') });
  });
  const framework = createFramework();
  framework.ask = async () => ({ state: 'answered', answer: { current: offered } }) as never;
  framework.extendConfigValues({
    env: 'prod',
    framework_settings: { local_only, remote_updated: take('remote_updated') },
    deployment_settings: { root_cdn_url: 'cdn/', ftp_root_dir: 'game/', release_key: publicHalf(key) },
    ...settings,
  });
  const files = new FileSystem(framework);
  await new AssetManager(framework, files).qLinkAssetFiles(indicator);
  const [version] = /[\d.]{8}/.exec(disk.entries.get('data/scripts/all.min.js')!)!;
  framework.extendConfigValues({ version, ...settings });
  return Promise.race([new RemoteUpdater(framework, files).qUpdate(), reloaded]);
}

const buildOf = (path: string) => disk.entries.get(`data/${path}`)?.split(' ')[0] ?? 'missing';

/** The builds that the installed files come from. */
const installed = () => [...new Set(paths.map(buildOf))];

test('the shipped content is installed first, then what the server offers', async () => {
  expect(await start()).toBe(true);
  expect(installed()).toEqual(['shipped']);
  // The second start is the first one free to update. It ends in a reload with the new files
  // already in place, and the third finds nothing newer.
  expect(await start()).toBe('reloaded');
  expect(installed()).toEqual(['updated']);
  expect(await start()).toBe(true);
  expect(document.getElementById('template_container')?.textContent).toContain('updated templates');
  expect({ ...localStorage }).not.toHaveProperty('force_local_only');
});

test('an app killed at any moment comes back with one whole set of content', async () => {
  const ends = new Set<string>();
  for (const storageIsLate of [false, true]) {
    // Two starts, the installation and the update, are repeated with the disk failing at a later
    // point each time, until both get through without being killed.
    for (let killAt = 1; ; killAt++) {
      install();
      disk.killAt = killAt;
      const killed = new Promise<'killed'>((resolve) => {
        disk.killed = () => resolve('killed');
      });
      const end = await Promise.race([killed, start().then(() => start())]);
      if (end !== 'killed') break;

      disk.killAt = Number.POSITIVE_INFINITY;
      // The second pass also loses what the killed start wrote to local storage, as if only the
      // files had reached the disk.
      if (storageIsLate) {
        localStorage.clear();
        for (const [key, value] of Object.entries(stored)) localStorage.setItem(key, value);
      }
      // With nothing on offer, the recovering start cannot hide leftovers behind a fresh download.
      offered = '';
      await start().catch((reason) => {
        // Only a flag that never reached the disk costs the player one more start.
        if (!storageIsLate) throw reason;
        localStorage.setItem('force_local_only', 'true');
        return start();
      });
      // One entry, equal to the build that the start chose to run: neither a mixture nor the wrong
      // set passes.
      expect(installed(), `killed at ${killAt}`).toEqual([running]);
      ends.add(running);
      offered = name.version;
    }
  }
  // Both outcomes have to occur, or the loop would not have reached the moments before and after
  // the change of content.
  expect([...ends]).toEqual(['shipped', 'updated']);
});

test('templates of which half is left are replaced by the shipped ones', async () => {
  for (const end of [true, 'reloaded', true]) expect(await start()).toBe(end);
  // The closing '</script>' is missing, as after a write that broke off. The whole set goes back
  // to the shipped build, not just this file, since builds must not be mixed.
  disk.entries.set('data/templates/all.min.html', 'updated templates <script>');
  offered = '';
  await start();
  expect(installed()).toEqual(['shipped']);
});

test.each<[why: string, tamper: () => Promise<unknown> | unknown]>([
  ['a changed file', () => release.set('js/all.min.js', `${release.get('js/all.min.js')} `)],
  ['a truncated file', () => release.set('lang/en.json', release.get('lang/en.json')!.slice(0, -1))],
  ['a missing file', () => release.delete('css/all.min.css')],
  ['a missing list', () => release.delete('release.json')],
  ["somebody else's key", () => publish({}, generateKeyPairSync('ec', { namedCurve: 'P-256' }).privateKey)],
  ['a release for another target', () => publish({ target: 'ios' })],
  ['a release of another environment', () => publish({ env: 'dev' })],
  ['an earlier release', () => publish({ version: name.version })],
])('%s leaves the phone on the release that it runs', async (_why, tamper) => {
  for (const end of [true, 'reloaded', true]) expect(await start()).toBe(end);
  const content = paths.map((path) => disk.entries.get(`data/${path}`));
  offered = '3.17.0.2';
  // A sound release comes first, so that the tampering is the only reason for a refusal. `publish`
  // reads `offered`, which therefore has to be set before.
  await publish({});
  await tamper();
  const warning = vi.fn();
  vi.stubGlobal('errorReporter', { warning });
  expect(await start()).toBe(true);
  expect(warning).toHaveBeenCalledWith(expect.stringContaining('Unable to remote update'), expect.anything());
  expect(paths.map((path) => disk.entries.get(`data/${path}`))).toEqual(content);
  // A refused release must leave no flag behind, or the next start would fall back to the shipped
  // copy or expect an update that never came.
  for (const mark of ['force_local_only', 'remote_updated']) expect(localStorage.getItem(mark)).toBeNull();
  // Removes all stubs, not just the reporter; `beforeEach` sets up the ones that the next test
  // needs.
  vi.unstubAllGlobals();
});

test('a change of content that breaks off is reported from the shipped copy', async () => {
  await start();
  const { move } = disk;
  // The move fails only after the release has been fetched, so this start cannot go on. The next
  // one falls back to the shipped content and reports the failure.
  disk.move = () => Promise.reject('disk_error');
  await expect(start()).rejects.toBe('disk_error');
  disk.move = move;
  const warning = vi.fn();
  vi.stubGlobal('errorReporter', { warning });
  expect(await start()).toBe(true);
  vi.unstubAllGlobals();
  expect(running).toBe('shipped');
  // Comparing the whole list of calls also proves that the failure is reported just once.
  expect(warning.mock.calls).toEqual([[expect.stringContaining('3.17.0.1 disk_error'), expect.anything()]]);
  expect({ ...localStorage }).not.toHaveProperty('failed_update');
});

test('a phone without room for the content says so, and starts once there is some', async () => {
  const { copy, open } = disk;
  disk.copy = () => Promise.reject({ code: 9 });
  disk.open = () => Promise.reject({ code: 10 });
  // Not awaited, because this start cannot finish until there is room. Once `copy` and `open` work
  // again the same start goes on, without a restart.
  const started = start();
  await vi.waitFor(() => expect(indicator.mock.lastCall).toContain('No Space Left'));
  Object.assign(disk, { copy, open });
  expect(await started).toBe(true);
  expect(installed()).toEqual(['shipped']);
});

test('a phone with no room to mark an update installs none, instead of reloading for ever', async () => {
  await start();
  const write = Storage.prototype.setItem;
  // Only the `remote_updated` mark fails; other writes go through to the real method. The spy sits
  // on the prototype, where local storage finds its methods.
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
    if (key === 'remote_updated') throw new DOMException('full', 'QuotaExceededError');
    write.call(this, key, text);
  });
  expect(await start()).toBe(true);
  expect(installed()).toEqual(['shipped']);
  full.mockRestore();
  expect(await start()).toBe('reloaded');
});

/**
 * Replaces the whole release. It is laid out for the offered version unless `changed` names
 * another, and is served under the offered one either way.
 */
async function publish(changed: Partial<typeof name>, signer = key) {
  release = await layOutRelease(updated, { ...name, version: offered, ...changed }, signer);
}

test.each<[why: string, server: string, settings?: object]>([
  ['the running version', '3.17.0.0'],
  ['a higher number before the last', '3.18.0.0'],
  ['an earlier line', '3.16.9.1'],
  ['no version', ''],
  ['anything, to a client without a release key', '3.17.0.1', { deployment_settings: {} }],
])('nothing is fetched when the server offers %s', async (_why, server, settings) => {
  await start();
  offered = server;
  expect(await start(settings)).toBe(true);
  expect(installed()).toEqual(['shipped']);
});

test('a release whose content does not take over ends the start', async () => {
  await start();
  expect(await start()).toBe('reloaded');
  // The reload left `remote_updated` set, but the script again carries the old number 3.17.0.0.
  // The next start sees that the update did not take hold and rejects, where a further attempt
  // could reload without end.
  disk.entries.set('data/scripts/all.min.js', 'updated version:"3.17.0.0"');
  await expect(start()).rejects.toBe('release_not_recognized');
});

test('a release that failed to start is left alone until another comes', async () => {
  await start();
  localStorage.setItem('failed_release', name.version);
  expect(await start()).toBe(true);
  expect(installed()).toEqual(['shipped']);
  offered = '3.17.0.2';
  await publish({ version: offered });
  expect(await start()).toBe('reloaded');
  expect(installed()).toEqual(['updated']);
});
