import type { Page } from '@playwright/test';
import { toHome } from '../tests/roads';

/** Every screen and the road to it. */
export const screens: Record<string, (page: Page) => Promise<unknown>> = {
  login: (page) => page.locator('#login_content').waitFor(),
  home: toHome,
};
