/** Shows which of the tabs that stand side by side is chosen. */
export function markTab(tab: Element | null): void {
  for (const each of tab?.parentElement?.children ?? []) each.ariaSelected = String(each === tab);
}
