/*
 * Keeps a phone's files and records on the sandbox server over HTTP, so that they outlast a
 * reload. Requests go through `ask`; on top of it `send` turns a refusal into an error, while
 * `look` turns a missing entry into undefined. Files lie below `data/` and records below
 * `records/`, so wiping the data directory leaves records such as the keychain alone.
 */
import type { PhoneFiles } from '../../src/phone';

const ROOT = `${location.origin}/local-filesystem/`;

let left = false;
addEventListener('pagehide', () => {
  left = true;
});

/** An old browser tells a page that leaves that its requests failed. No phone's disk would: nobody is there to hear it. */
async function ask(path: string, options?: RequestInit): Promise<Response> {
  try {
    // Without `no-store` a read could return what the browser cached before the last write to the
    // same path.
    return await fetch(path, { cache: 'no-store', ...options });
  } catch (error) {
    // A promise that never settles halts the caller, so neither its next step nor its error
    // handling runs in a page that is going away.
    if (left) return new Promise(() => {});
    throw error;
  }
}

async function send(method: string, path: string, options: RequestInit = {}): Promise<Response> {
  const response = await ask(path, { method, ...options });
  if (!response.ok) throw new Error(`${method} ${path}: ${response.status}`);
  return response;
}

/** Asks for what may be missing. A browser would write every 404 into its console. */
async function look(path: string): Promise<Response | undefined> {
  const response = await ask(`${path}?maybe`);
  // A missing entry comes back as 204, which `response.ok` would take for success, so only 200
  // means found.
  return response.status === 200 ? response : undefined;
}

/**
 * A phone's memory, kept by the sandbox: it outlives the page, and clearing the page's storage doesn't touch it.
 * Folders end in "/".
 */
export class Disk {
  private readonly records: string;

  constructor(private readonly phone: string) {
    this.records = `${ROOT}${phone}/records/`;
  }

  get files(): PhoneFiles {
    return {
      applicationDirectory: `${ROOT}app/`,
      dataDirectory: `${ROOT}${this.phone}/data/`,
      open: async () => {},
      async list(folder) {
        const found = await look(folder);
        if (!found) throw new Error(`No folder ${folder}`);
        const entries: { name: string; isFile: boolean }[] = await found.json();
        return entries.map((entry) => ({ ...entry, toURL: () => `${folder}${entry.name}` }));
      },
      readText: async (path) => (await send('GET', path)).text(),
      async write(path, body) {
        await send('PUT', path, { body });
      },
      async move(from, to) {
        // The header holds the path below ROOT: `${ROOT}android-x/data/b` is sent as
        // `android-x/data/b`. So `to` must start with ROOT.
        await send('MOVE', from, { headers: { destination: to.slice(ROOT.length) } });
      },
      async copy(from, to) {
        // The source is read in full first; if it is missing, `send` throws before anything is
        // written.
        await send('PUT', to, { body: await (await send('GET', from)).blob() });
      },
      async makeDirectory(folder) {
        await send('MKCOL', folder);
      },
      async remove(path) {
        await send('DELETE', path);
      },
      exists: async (path) => (await look(path)) !== undefined,
    };
  }

  async keep(folder: string, name: string, record: unknown): Promise<void> {
    await send('PUT', this.place(folder, name), { body: JSON.stringify(record) });
  }

  async recall<T>(folder: string, name: string): Promise<T | undefined> {
    return (await look(this.place(folder, name)))?.json();
  }

  async recallAll<T>(folder: string): Promise<T[]> {
    const entries: { name: string }[] = (await (await look(`${this.records}${folder}/`))?.json()) ?? [];
    // A record can be forgotten between the listing and its own read; it then comes back undefined
    // and is dropped below.
    const records = await Promise.all(entries.map(({ name }) => this.recall<T>(folder, name)));
    return records.filter((record) => record !== undefined);
  }

  async forget(folder: string, name: string): Promise<void> {
    await send('DELETE', this.place(folder, name));
  }

  private place(folder: string, name: string): string {
    return `${this.records}${folder}/${name}`;
  }
}
