import type { Blob } from 'node:buffer';
import type { PhoneFiles } from './types';

/** A disk that an app can be killed on: its `killAt`th step never comes back. */
export class Disk implements PhoneFiles {
  applicationDirectory = 'app/';
  dataDirectory = 'data/';
  killAt = Number.POSITIVE_INFINITY;
  killed = () => {};
  readonly entries: Map<string, string>;

  constructor(shipped: [path: string, text: string][] = []) {
    this.entries = new Map(shipped);
  }

  open = () => this.step(() => {});
  exists = (path: string) => this.step(() => this.below(path).length > 0);
  readText = (path: string) => this.step(() => this.entries.get(path)!);
  makeDirectory = (path: string) => this.step(() => void this.entries.set(`${path}/`.replace('//', '/'), ''));
  remove(path: string) {
    return this.step(() => {
      for (const entry of this.below(path)) this.entries.delete(entry);
    });
  }
  copy = (from: string, to: string) => this.step(() => void this.entries.set(to, this.entries.get(from)!));
  async write(path: string, data: Pick<Blob, 'text'>) {
    const text = await data.text();
    await this.step(() => void this.entries.set(path, text.slice(0, text.length / 2)));
    await this.step(() => void this.entries.set(path, text));
  }
  async move(from: string, to: string) {
    // Some phones replace a file in two steps.
    await this.step(() => void this.entries.delete(to));
    await this.step(() => {
      this.entries.set(to, this.entries.get(from)!);
      this.entries.delete(from);
    });
  }
  list(path: string) {
    return this.step(() => {
      const inside = this.below(path);
      if (!inside.length) throw 'no such folder';
      const names = inside.map((entry) => entry.slice(path.length)).filter(Boolean);
      return names.map((name) => ({ name, isFile: true, toURL: () => `${path}${name}` }));
    });
  }

  private below(path: string) {
    const folder = path.endsWith('/') ? path : `${path}/`;
    return [...this.entries.keys()].filter((entry) => entry === path || entry.startsWith(folder));
  }

  /** Killed in an odd step before it takes effect, in an even one after. */
  private async step<T>(effect: () => T): Promise<T> {
    this.killAt -= 2;
    if (this.killAt > 0) return effect();
    if (this.killAt === 0) effect();
    this.killed();
    return new Promise(() => {});
  }
}
