import type { Target } from '../../src/framework/types';

/** Which phone this is. A cookie tells: the app clears its own storage, and each browser profile has its own phones. */
export function identify(target: Target): string {
  const known = /\bphone=(\w+)/.exec(document.cookie)?.[1];
  const id = known ?? Math.random().toString(36).slice(2);
  // biome-ignore lint/suspicious/noDocumentCookie: the newer interface answers too late for the first script
  document.cookie = `phone=${id}; path=/; max-age=31536000; samesite=lax`;
  return `${target}-${id}`;
}
