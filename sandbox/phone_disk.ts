import type { Pages } from './pages';
import { file, json, missing, type Reply } from './reply';
import type { Request } from './routes';

/** The folder below which a phone finds what it was shipped with. */
const SHIPPED = 'app/www/';

const done: Reply = { status: 204, type: 'text/plain', body: '' };

/**
 * The files of pretended phones, kept in memory. Folders end in "/"; reading one lists it.
 * PUT, MKCOL, DELETE and MOVE (to the path in the header `destination`) change what a phone wrote.
 * `?maybe` asks for something that may be missing, and gets an empty answer then.
 */
export class PhoneDisk {
  private readonly entries = new Map<string, Uint8Array>();

  constructor(private readonly pages: Pages) {}

  async answer({ method, query, origin, body, destination }: Request, path: string): Promise<Reply> {
    switch (method) {
      case 'PUT':
      case 'MKCOL':
        this.entries.set(path, body);
        return done;
      case 'DELETE':
        for (const entry of this.below(path)) this.entries.delete(entry);
        return done;
      case 'MOVE':
        for (const entry of this.below(path)) {
          this.entries.set(destination + entry.slice(path.length), this.entries.get(entry)!);
          this.entries.delete(entry);
        }
        return done;
      default: {
        const found = await this.read(path, origin);
        return found.status === 404 && query.has('maybe') ? done : found;
      }
    }
  }

  private async read(path: string, origin: string): Promise<Reply> {
    const shipped = path.startsWith(SHIPPED);
    const inside = path.slice(SHIPPED.length);
    if (path.endsWith('/')) {
      const entries = shipped ? await this.pages.list(inside) : this.list(path);
      return entries.length > 0 || this.entries.has(path) ? json(entries) : missing(path);
    }
    if (shipped) return this.pages.read(inside, origin);
    const bytes = this.entries.get(path);
    return bytes ? file(path, bytes) : missing(path);
  }

  private list(folder: string): { name: string; isFile: boolean }[] {
    const inside = this.below(folder).map((entry) => entry.slice(folder.length));
    const names = new Set(inside.filter(Boolean).map((entry) => entry.replace(/\/.*/, '/')));
    return [...names].map((name) => ({ name: name.replace('/', ''), isFile: !name.endsWith('/') }));
  }

  /** The entry itself, or a folder with all that it holds. */
  private below(path: string): string[] {
    const folder = path.endsWith('/');
    return [...this.entries.keys()].filter((entry) => (folder ? entry.startsWith(path) : entry === path));
  }
}
