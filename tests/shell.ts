import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { file } from '../sandbox/reply';
import { root } from '../scripts/build';
import { layOut, phones } from '../scripts/phone/lay_out';
import deployment from '../src/app/config/deployment.json' with { type: 'json' };
import { nativeFiles } from '../src/phone/bridge/test_native_files';
import type { Native } from '../src/phone/bridge/test_shell';

type Kind = 'android' | 'ios';
type Answer = (succeeds: boolean, value?: unknown) => void;
/** What a plug-in's native half does when its script calls it, by service and action. It may answer more than once. */
type Calls = Record<string, (args: never[], answer: Answer) => void>;

declare global {
  var callNative: (action: string, callback: string, args: unknown) => Promise<void>;
}

/** Where the shells serve the page. Chromium knows no `app:`, an iPhone's scheme. */
const ORIGIN = 'https://localhost';
/** The pretended disk has one file system only. */
const SHIPPED = 'app/www/';
const IN_DATA = /^(?:__cdvfile_files__|_app_file_\/data)\//;

/**
 * Opens the page of a laid-out project as a phone's web view would: from its own address, with the shell's scripts,
 * its servers elsewhere. Only the native halves of the plug-ins are pretended. Gives the phone's disk.
 */
export async function openShell(page: Page, kind: Kind, sandbox: string, calls: Calls) {
  const disk = await install(kind);
  const paths = { applicationDirectory: 'file:///data/app/', dataDirectory: 'file:///data/' };
  await serve(page, disk, sandbox);
  await pretendNative(page, {
    ...answering({ ...nativeFiles(disk), 'File.requestAllPaths': () => paths }),
    ...calls,
  });
  await page.goto(ORIGIN);
  return disk;
}

/** Those that answer once, with what they give or throw. */
export const answering = (native: Native): Calls =>
  Object.fromEntries(
    Object.entries(native).map(([action, act]) => [
      action,
      async (args, answer) => {
        try {
          answer(true, await act(...args));
        } catch (error) {
          answer(false, error);
        }
      },
    ]),
  );

/** What lies on the phone's disk after the installation: what the app was shipped with. */
async function install(kind: Kind): Promise<Map<string, Buffer>> {
  const folder = join(root, 'build/test', kind);
  await layOut([kind], { folder });
  const www = join(folder, kind, phones[kind].page);
  const entries = readdirSync(www, { recursive: true, withFileTypes: true }).map((entry) => {
    const path = join(entry.parentPath, entry.name);
    const place = SHIPPED + path.slice(www.length + 1);
    return entry.isFile() ? ([place, readFileSync(path)] as const) : ([`${place}/`, Buffer.of()] as const);
  });
  return new Map(entries);
}

async function serve(page: Page, disk: Map<string, Buffer>, sandbox: string): Promise<void> {
  const content = `${sandbox}/content/`;
  const servers = { [deployment.game_server]: `${sandbox}/`, [deployment.content_server]: content };
  await page.route('**/*', async (route) => {
    const url = route.request().url();
    // One may stand below the other.
    const [server] = Object.keys(servers)
      .filter((address) => url.startsWith(address))
      .sort((a, b) => b.length - a.length);
    if (server) {
      const response = await route.fetch({ url: servers[server] + url.slice(server.length) });
      const headers = { ...response.headers(), 'access-control-allow-origin': ORIGIN };
      // What it names of its own stands elsewhere for a phone.
      const body = (await response.text()).replaceAll(content, deployment.content_server);
      return route.fulfill({ response, headers, body });
    }
    const path = decodeURI(new URL(url).pathname.slice(1)) || 'index.html';
    const bytes = disk.get(IN_DATA.test(path) ? path.replace(IN_DATA, '') : SHIPPED + path);
    if (!url.startsWith(ORIGIN) || !bytes) return route.abort();
    const { status, type, body } = file(path, bytes);
    return route.fulfill({ status, contentType: type, body: body as Buffer });
  });
}

interface Heard {
  callback: string;
  succeeds: boolean;
  value: unknown;
  isBytes: boolean;
}

interface Shell {
  callbackFromNative(id: string, succeeds: boolean, status: number, values: unknown[], keep: boolean): void;
}

/** Who is never answered waits, as on a phone. */
async function pretendNative(page: Page, calls: Calls): Promise<void> {
  await page.exposeFunction('callNative', (action: string, callback: string, args: never[]) => {
    calls[action]?.(args, (succeeds, value) => {
      const bytes = value instanceof ArrayBuffer && Buffer.from(value).toString('base64');
      const answer = { callback, succeeds, value: bytes || value, isBytes: bytes !== false };
      // The page may have gone in the meantime.
      page.evaluate(hear, answer).catch(() => {});
    });
  });
  await page.addInitScript(() => {
    const call = (service: string, action: string, callback: string, args: unknown) =>
      void callNative(`${service}.${action}`, callback, args);
    Object.assign(window, {
      CDV_ASSETS_URL: location.origin,
      prompt: () => '1',
      _cordovaNative: {
        exec: (_secret: number, service: string, action: string, callback: string, args: string) =>
          call(service, action, callback, JSON.parse(args)),
      },
      webkit: {
        messageHandlers: {
          cordova: {
            postMessage: (message: Parameters<typeof call>) =>
              call(message[1], message[2], message[0], message[3]),
          },
        },
      },
    });
  });
}

/** Runs in the page. */
function hear({ callback, succeeds, value, isBytes }: Heard): void {
  const { cordova } = globalThis as unknown as { cordova: Shell };
  const given = isBytes
    ? Uint8Array.from(atob(String(value)), (letter) => letter.charCodeAt(0)).buffer
    : value;
  cordova.callbackFromNative(callback, succeeds, succeeds ? 1 : 9, [given], true);
}
