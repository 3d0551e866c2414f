import type { Framework } from '../framework/types';
import { type PhoneFiles, phone } from '../phone';
import { waitAfter } from './backoff';
import { read, remove, write } from './storage';

/** `local` is the copy that shipped with the app, `updated` the one that an update installed. */
type Mode = 'local' | 'updated';
type BootCallback = (framework: Framework, mode: Mode) => void;

interface BootConfig {
  framework_settings: { build_updated?: boolean; local_only?: boolean; remote_updated?: boolean };
}

/** Chooses the copy of the framework to run, starts it, and falls back to the shipped one. */
export const FrameworkInit = {
  async boot(config: BootConfig | undefined, booted: BootCallback): Promise<void> {
    // The app's own script got lost on its way to a browser.
    if (!config) return recover('local', 'undefined_app');
    const mode = chooseMode(config.framework_settings);
    reportFailedRelease();
    try {
      if (mode === 'updated') await loadUpdatedScript();
      await start(mode, config, booted);
      remove('boot_failures');
    } catch (reason) {
      if (mode === 'updated' && config.framework_settings.remote_updated) blameRelease(describe(reason));
      await recover(mode, describe(reason));
    }
  },
};

function chooseMode(settings: BootConfig['framework_settings']): Mode {
  // A browser has no data folder, and so no other copy.
  settings.local_only = !phone.files || read('force_local_only') === 'true';
  const updated = read('remote_updated') === 'true';
  remove('remote_updated');
  // On a phone this flag stands until the content has been rebuilt from the shipped copy.
  if (!phone.files) remove('force_local_only');
  settings.build_updated = noticeNewBuild();
  // A new build puts its own content in the place of what was installed before it.
  settings.remote_updated = updated && !settings.build_updated;
  return settings.local_only || settings.build_updated ? 'local' : 'updated';
}

function noticeNewBuild(): boolean {
  const { appVersion, buildVersion } = phone.native ?? {};
  if (!appVersion || !buildVersion) return false;
  if (read('current_version') === appVersion && read('build_version') === buildVersion) return false;
  // First the flag: a player who closes the app in between must not stay on the old content.
  if (phone.files && !store('force_local_only', 'true')) return true;
  // A new build may run what the last one couldn't.
  remove('failed_release');
  store('current_version', appVersion);
  store('build_version', buildVersion);
  return true;
}

async function loadUpdatedScript(): Promise<void> {
  const container = document.getElementById('framework_code_container');
  if (!phone.files || !container) throw 'unable_to_source_container';
  const address = await findUpdatedScript(phone.files);
  await pause(50);
  document.getElementById('framework_script')?.remove();
  // The shipped copy must not stand in for an updated one that defines nothing.
  globalThis.framework = undefined;
  const script = document.createElement('script');
  script.id = 'framework_script';
  script.src = address;
  await new Promise((resolve, reject) => {
    script.onload = resolve;
    script.onerror = (event) => reject(`unable_to_load_framework ${describe(event)}`);
    container.replaceChildren(script);
  });
}

/** Only the phone knows under which address the page reaches its data folder. */
async function findUpdatedScript(files: PhoneFiles): Promise<string> {
  const entries = await files.list(`${files.dataDirectory}scripts/`).catch(() => []);
  const script = entries.find(({ name }) => name === 'framework.js');
  if (!script) throw 'unable_to_load_framework missing';
  return script.toURL();
}

async function start(mode: Mode, config: BootConfig, booted: BootCallback): Promise<void> {
  const { framework } = globalThis;
  if (!framework) throw `undefined_${mode}_framework`;
  try {
    await framework.qInit(config);
  } catch (reason) {
    throw `unable_to_init_${mode}_framework ${describe(reason)}`;
  }
  try {
    booted(framework, mode);
  } catch (error) {
    throw `unable_to_boot_${mode}_framework ${describe(error)}`;
  }
}

/** A release that fails at its first start isn't fetched again; the next start reports it, as this page is leaving. */
function blameRelease(reason: string): void {
  write('failed_release', read('installed_release') ?? '');
  write('failed_release_reason', reason);
}

function reportFailedRelease(): void {
  const release = read('failed_release');
  const kind = `release_${release}`;
  if (!release || isReported(kind)) return;
  report('FrameworkInit :: Unable to start a release', `${release} ${read('failed_release_reason')}`, kind);
}

/** The page starts anew, from the shipped copy. */
async function recover(mode: Mode, reason: string): Promise<void> {
  if (mode === 'local') {
    report('FrameworkInit :: Unable to boot', reason, 'boot');
    await pause(nextWait());
  }
  // A storage too full to take the flag can still forget the build: a new one starts from the shipped copy too.
  if (!store('force_local_only', 'true')) remove('current_version');
  location.reload();
}

/** A shipped copy that can't start must not reload the page without a pause. The count survives the reload. */
function nextWait(): number {
  const failures = Number(read('boot_failures')) || 0;
  write('boot_failures', String(failures + 1));
  return waitAfter(failures);
}

function store(key: string, value: string): boolean {
  try {
    localStorage.setItem(key, value);
    return true;
  } catch (error) {
    report('FrameworkInit :: Unable to write to local storage', describe(error), 'localstorage');
    return false;
  }
}

const reportedKey = (kind: string) => `log_frameworkinit_error_${kind}`;
const isReported = (kind: string) => read(reportedKey(kind)) !== null;

/** One report a kind and device, once it has arrived: a phone that can't boot would send it at every start. */
function report(message: string, detail: string, kind: string): void {
  if (!isReported(kind)) {
    globalThis.errorReporter?.error(message, { detail }, (failure) => {
      if (!failure) write(reportedKey(kind), 'true');
    });
  }
  console.error(`FrameworkInit :: Error ${message} ${JSON.stringify(detail)}`);
}

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

function describe(reason: unknown): string {
  if (reason instanceof Event) return reason.type;
  return reason instanceof Error ? reason.message : String(reason);
}
