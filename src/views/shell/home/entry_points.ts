import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { setSoftContext } from '../../../app/controller/contexts';
import { getReferralUrl } from '../../../app/controller/links';
import { type OpenOptions, openScreen } from '../../../app/open_screen';
import type { ScreenName } from '../../../app/screens';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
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

export function shareInvitation(): void {
  logAnalyticsEvent('invite_friends_share', { location: 'home' });
  framework.plugin('QorShare', 'share', [
    {
      url: getReferralUrl(),
      subject: QorLanguage.fetch('invite.email_subject'),
      message: QorLanguage.fetch('invite.email_body'),
    },
  ]);
}
