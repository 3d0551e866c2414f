import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { type OpenOptions, openScreen } from '../../../app/open_screen';
import { type ScreenName, screens } from '../../../app/screens';

/** Tells the game's makers which ways players take. */
export const logTap = (target: string, by = 'button'): void =>
  logAnalyticsEvent('home', { interface: by, target });

export function enter(target: string, screen: ScreenName, options?: OpenOptions): void {
  logTap(target);
  openScreen(screen, { req_id: screens[screen].req_id ?? 'HomeView.menuSelect', ...options });
}
