/** Elements by selector. An id may begin with a digit, as ids of server records do, which CSS can't name. */
export function findAll(selector: string): HTMLElement[] {
  if (!/^#[\w-]+$/.test(selector)) return [...document.querySelectorAll<HTMLElement>(selector)];
  const element = document.getElementById(selector.slice(1));
  return element ? [element] : [];
}
