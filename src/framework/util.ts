import type { LogService } from './types';

export class Util {
  constructor(private readonly framework: LogService) {}

  generateID(): string {
    return Math.random()
      .toString(36)
      .replace(/[^a-z]/g, '');
  }

  /** Finds what a dotted name names among the globals. */
  // biome-ignore lint/suspicious/noExplicitAny: names anything global
  parseNameSpaces(name: string): any {
    if (!name) return null;
    const [first = '', ...members] = name.split('.');
    let found = (globalThis as Record<string, unknown>)[first];
    let path = first;
    for (const member of members) {
      path += `.${member}`;
      const holder = Object(found);
      if (!(member in holder)) {
        this.framework.log(`Util :: Unable to resolve ${path}`);
        return null;
      }
      found = holder[member];
    }
    return found;
  }
}
