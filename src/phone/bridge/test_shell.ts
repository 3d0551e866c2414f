import { existsSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { vi } from 'vitest';
import manifest from '../../../package.json' with { type: 'json' };

/** What the phone answers when a plug-in calls it, by service and action. What throws is a failure. */
export type Native = Record<string, (...args: never[]) => unknown>;

const PluginInfo: new (folder: string) => PluginInfo = createRequire(import.meta.url)(
  'cordova-common/src/PluginInfo/PluginInfo',
);

/**
 * Starts a phone's shell in the test's page: its own script and those of every plug-in that package.json
 * lists, as they were published. Only the native side is pretended. Resolves when the device is ready.
 */
export async function startShell(platform: 'android' | 'ios', native: Native) {
  const calls: [action: string, ...args: unknown[]][] = [];
  const callbacks = new Map<string, string>();

  const answer = (callback: string, succeeds: boolean, value: unknown) =>
    cordova().callbackFromNative(callback, succeeds, succeeds ? 1 : 9, [value], true);

  /** Answers come later, as from a phone. Who is never answered waits, as there. */
  async function call(service: string, name: string, callback: string, args: never[]): Promise<void> {
    const action = `${service}.${name}`;
    calls.push([action, ...args]);
    callbacks.set(action, callback);
    const reply = native[action];
    if (!reply) return;
    try {
      const value = await reply(...args);
      if (value !== undefined) answer(callback, true, value);
    } catch (error) {
      answer(callback, false, error);
    }
  }

  Object.assign(window, {
    prompt: () => '1',
    _cordovaNative: {
      exec: (_secret: number, service: string, action: string, callback: string, args: string) =>
        void call(service, action, callback, JSON.parse(args)),
    },
    webkit: {
      messageHandlers: {
        cordova: {
          postMessage: ([callback, service, action, args]: [string, string, string, never[]]) =>
            void call(service, action, callback, args),
        },
      },
    },
  });

  // Plug-ins greet.
  const console = vi.spyOn(globalThis.console, 'log').mockReturnValue();
  const ready = new Promise((resolve) => document.addEventListener('deviceready', resolve));
  const folder = platform === 'android' ? 'project/assets/www' : 'project/www';
  run(readFileSync(`node_modules/cordova-${platform}/templates/${folder}/cordova.js`, 'utf8'));
  const scripts = Object.keys(manifest.devDependencies).flatMap((name) => pluginScripts(name, platform));
  for (const { id, file } of scripts) {
    run(
      `cordova.define(${JSON.stringify(id)}, function(require, exports, module) {${readFileSync(file)}\n});`,
    );
  }
  cordova().define('cordova/plugin_list', (_require, _exports, module) => {
    module.exports = scripts;
  });
  await ready;
  console.mockRestore();
  return {
    /** What has reached the phone since the last look. */
    heard: () => calls.splice(0),
    /** The phone speaks by itself, to whoever last called the action. */
    tell: (action: string, value: unknown) => answer(callbacks.get(action)!, true, value),
  };
}

interface Cordova {
  define(
    id: string,
    factory: (require: unknown, exports: unknown, module: { exports: unknown }) => void,
  ): void;
  callbackFromNative(id: string, succeeds: boolean, status: number, args: unknown[], keep: boolean): void;
}

const cordova = () => (globalThis as unknown as { cordova: Cordova }).cordova;

// biome-ignore lint/security/noGlobalEval: a script tag does the same in a phone's page
const run = (script: string): void => globalThis.eval(script);

interface PluginInfo {
  id: string;
  getJsModules(platform: string): {
    name: string;
    src: string;
    clobbers: { target: string }[];
    merges: { target: string }[];
    runs: boolean;
  }[];
}

/** The scripts that a plug-in brings to a platform, as whoever builds the shell reads them from its manifest. */
function pluginScripts(name: string, platform: string) {
  const folder = `node_modules/${name}`;
  if (!existsSync(`${folder}/plugin.xml`)) return [];
  const plugin = new PluginInfo(folder);
  return plugin.getJsModules(platform).map(({ name, src, clobbers, merges, runs }) => ({
    id: `${plugin.id}.${name}`,
    file: join(folder, src),
    clobbers: clobbers.map(({ target }) => target),
    merges: merges.map(({ target }) => target),
    runs,
  }));
}
