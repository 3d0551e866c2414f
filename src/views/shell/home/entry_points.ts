import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { setSoftContext } from '../../../app/controller/contexts';
import { type OpenOptions, openScreen } from '../../../app/open_screen';
import type { ScreenName } from '../../../app/screens';
import { callback } from '../../../ui/callback';
import { findView } from '../../../ui/registered';

/** Tells the game's makers which ways players take. */
export const logTap = (target: string, by = 'button'): void =>
  logAnalyticsEvent('home', { interface: by, target });

export function enter(target: string, screen: ScreenName, options?: OpenOptions): void {
  logTap(target);
  openScreen(screen, { req_id: 'HomeView.menuSelect', ...options });
}

/** The boosts lie over the screen: Android's back button takes them away first. */
export function openBoosts(): void {
  const boosts = findView('boost_view');
  if (!boosts) return;
  boosts.render();
  setSoftContext(
    'boost_view',
    callback(() => boosts.closeView()),
  );
}
