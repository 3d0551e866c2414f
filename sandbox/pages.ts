import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { localise } from './localise';
import { file, missing, type Reply } from './reply';

const TEXT = /\.(html|js|json|css)$/;

/** The built folder, with its addresses pointing to the sandbox. */
export class Pages {
  constructor(
    private readonly dir: string,
    private readonly releaseKey: string,
  ) {}

  async read(path: string, origin: string): Promise<Reply> {
    const place = join(this.dir, path);
    if (!place.startsWith(this.dir)) return missing(path);
    try {
      const bytes = await readFile(place);
      const body = TEXT.test(path) ? localise(bytes.toString(), origin, this.releaseKey) : bytes;
      return file(path, body);
    } catch {
      return missing(path);
    }
  }

  /** The page, with scripts of the sandbox before its own. */
  async page(origin: string, ...scripts: string[]): Promise<Reply> {
    const page = await this.read('index.html', origin);
    const tags = scripts.map((address) => `<script src="${address}" defer></script>`).join('');
    return { ...page, body: page.body.toString().replace('<script', `${tags}<script`) };
  }

  async list(folder: string): Promise<{ name: string; isFile: boolean }[]> {
    const entries = await readdir(join(this.dir, folder), { withFileTypes: true }).catch(() => []);
    return entries.map((entry) => ({ name: entry.name, isFile: entry.isFile() }));
  }
}
