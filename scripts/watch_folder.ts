import { type FSWatcher, readdirSync, watch } from 'node:fs';
import { join } from 'node:path';

/** Editors write a file in several steps; one call serves them all. */
const PAUSE = 80;

/**
 * Tells of changes anywhere below a folder. Node's own recursive watching loses the files that an editor
 * replaces, so each folder is watched by itself, and all of them anew after a change.
 */
export function watchFolder(top: string, changed: () => void): void {
  let watchers: FSWatcher[] = [];
  let pending: NodeJS.Timeout | undefined;

  function look(): void {
    for (const watcher of watchers) watcher.close();
    const below = readdirSync(top, { recursive: true, withFileTypes: true })
      .filter((entry) => entry.isDirectory())
      .map((entry) => join(entry.parentPath, entry.name));
    watchers = [top, ...below].map((folder) => watch(folder, wait));
  }

  function wait(): void {
    clearTimeout(pending);
    pending = setTimeout(() => {
      look();
      changed();
    }, PAUSE);
  }

  look();
}
