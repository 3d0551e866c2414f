import type { Framework } from '../framework/types';
import { phone } from '../phone';
import { waitAfter } from './backoff';
import { read, remove, take, write } from './storage';

/** `local` is the copy that shipped with the app, `updated` the one that an update installed. */
export type Mode = 'local' | 'updated';
export type BootCallback = (framework: Framework, mode: Mode) => void;

interface BootConfig {
  framework_settings: { build_updated?: boolean; local_only?: boolean; remote_updated?: boolean };
}

/** Chooses the copy of the framework to run, starts it, and falls back to the shipped one. */
export const FrameworkInit = {
  boot(config: BootConfig, booted: BootCallback): void {
    const mode = chooseMode(config.framework_settings);
    run(mode, config, booted);
  },
};

async function run(mode: Mode, config: BootConfig, booted: BootCallback): Promise<void> {
  try {
    if (mode === 'updated') await loadUpdatedScript();
    await start(mode, config, booted);
    remove('boot_failures');
  } catch (reason) {
    recover(mode, config, booted, reason instanceof Error ? reason.message : String(reason));
  }
}

function chooseMode(settings: BootConfig['framework_settings']): Mode {
  const forced = read('force_local_only') === 'true';
  settings.local_only = forced;
  settings.build_updated = noticeNewBuild();
  settings.remote_updated = take('remote_updated') === 'true';
  // On a phone the flag stands until the content has been rebuilt from the shipped copy.
  if (forced && !phone.files) remove('force_local_only');
  return forced || settings.build_updated ? 'local' : 'updated';
}

function noticeNewBuild(): boolean {
  const { appVersion, buildVersion } = phone.native ?? {};
  if (!appVersion || !buildVersion) return false;
  if (read('current_version') === appVersion && read('build_version') === buildVersion) return false;
  // First the flag: a player who closes the app in between must not stay on the old content.
  if (phone.files) store('force_local_only', 'true');
  store('current_version', appVersion);
  store('build_version', buildVersion);
  return true;
}

async function loadUpdatedScript(): Promise<void> {
  const container = document.getElementById('framework_code_container');
  if (!phone.files || !container) throw new Error('unable_to_source_container');
  let folder = phone.files.dataDirectory;
  if (location.hostname === 'localhost') {
    folder = folder.replace('file://', `${location.origin}/local-filesystem`);
  }
  await pause(50);
  document.getElementById('framework_script')?.remove();
  // The shipped copy must not stand in for an updated one that defines nothing.
  globalThis.framework = undefined;
  const script = document.createElement('script');
  script.id = 'framework_script';
  script.src = `${folder}scripts/framework.js`;
  const loaded = new Promise<void>((resolve, reject) => {
    script.onload = () => resolve();
    script.onerror = (event) => reject(new Error(`unable_to_load_framework ${describe(event)}`));
  });
  container.replaceChildren(script);
  await loaded;
}

async function start(mode: Mode, config: BootConfig, booted: BootCallback): Promise<void> {
  const framework = globalThis.framework;
  if (!framework) throw new Error(`undefined_${mode}_framework`);
  try {
    await framework.qInit(config);
  } catch (reason) {
    throw new Error(`unable_to_init_${mode}_framework ${describe(reason)}`);
  }
  try {
    booted(framework, mode);
  } catch (error) {
    throw new Error(`unable_to_boot_${mode}_framework ${describe(error)}`);
  }
}

async function recover(mode: Mode, config: BootConfig, booted: BootCallback, reason: string): Promise<void> {
  if (mode === 'local') {
    report('FrameworkInit :: Unable to boot', reason, 'boot');
    await pause(nextWait());
  }
  // Without storage a reload would choose the same copy again, for ever.
  if (!store('force_local_only', 'true') && mode === 'updated') {
    config.framework_settings.local_only = true;
    run('local', config, booted);
    return;
  }
  location.reload();
}

/** A shipped copy that can't start must not reload the page without a pause. The count survives the reload. */
function nextWait(): number {
  const failures = Number(read('boot_failures')) || 0;
  write('boot_failures', String(failures + 1));
  return waitAfter(failures);
}

function store(key: string, value: string): boolean {
  const stored = write(key, value);
  if (!stored) report('FrameworkInit :: Unable to write to local storage', key, 'localstorage');
  return stored;
}

/** One report a kind and device: a phone that can't boot would send it at every start. */
function report(message: string, detail: string, kind: string): void {
  const key = `log_frameworkinit_error_${kind}`;
  if (globalThis.errorReporter && read(key) === null) {
    write(key, 'true');
    globalThis.errorReporter.error(message, { detail });
  }
  console.error(`FrameworkInit :: Error ${message} ${JSON.stringify(detail)}`);
}

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

function describe(reason: unknown): string {
  if (reason instanceof Event) return reason.type;
  return reason instanceof Error ? reason.message : String(reason);
}
