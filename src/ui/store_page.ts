import type { Target } from '../framework/types';
import { framework } from '../plugins/framework';

/** The game's page in the store of a platform. */
export function openStorePage(target: Target = framework.currentTarget()): void {
  const pages = framework.config<Partial<Record<Target, string>>>('appstore_url');
  const page = pages && pages[target];
  if (page) framework.openWebPage(page);
}
