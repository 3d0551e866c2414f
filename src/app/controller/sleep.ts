import { phone } from '../../phone';
import { framework } from '../../plugins/framework';
import { showCard } from '../../ui/cards';
import { qWakeChat, sleepChat } from './chat';
import { revertContext } from './contexts';
import { pauseBackgroundMusic, playBackgroundMusic } from './sounds';
import { markSessionEnd, trackSessionStart } from './usage';

/** While asleep, requests wait or are dropped, and failures stay silent. */
export function isSleeping(): boolean {
  return !framework.config('base_url') || !framework.isConnected() || globalThis.isAppBackgrounded;
}

export function appResigning(): void {
  const now = Date.now();
  pauseBackgroundMusic();
  sleepChat();
  const badges = framework.fetchObject('badges');
  if (badges) badges.goToSleep();
  markSessionEnd(now);
  framework.writeString('dvm_sleep_time', String(now));
}

export async function appActivating(): Promise<void> {
  const version = Number.parseInt(phone.device?.version ?? '', 10);
  // These systems keep the connection type of the moment the app was paused.
  if (framework.currentTarget() === 'android' && version >= 7) await phone.network?.refresh().catch(() => {});
  await qWakeUp();
  trackSessionStart();
  playBackgroundMusic();
  qWakeChat();
  clearNotificationBadge();
}

/** After a long absence the whole page starts anew; the promise then never settles. */
export async function qWakeUp(): Promise<boolean> {
  framework.log('DrovekMobile :: Waking Up');
  const slept = framework.getInteger('dvm_sleep_time');
  const absence = slept === false ? 0 : Math.round((Date.now() - slept) / 1000);
  const limit = Number(framework.config('session.reboot_interval'));
  if (limit && absence >= limit) {
    reboot();
    return new Promise(() => {});
  }
  try {
    await framework.qProcessRequestQueue();
    wakeBadgeManager();
    return true;
  } catch (error) {
    framework.err('DrovekMobile :: Unable to process network queue on wake', error);
    return false;
  }
}

export function wakeBadgeManager(): void {
  const badges = framework.fetchObject('badges');
  if (badges && badges.loaded) badges.wakeUp();
}

export function reboot(): void {
  framework.log('DrovekMobile :: Rebooting');
  phone.splash?.show();
  location.reload();
}

export function clearNotificationBadge(): void {
  framework.plugin('QorFirebaseMessaging', 'clearNotificationBadge');
}

/** Phones with a back button; the system's own handling would leave the app. */
export function bindSoftKeys(): void {
  if (!['android', 'amazon-fireos'].includes(framework.currentTarget())) return;
  document.addEventListener('backbutton', (event) => {
    event.preventDefault();
    catchBackButton();
  });
}

export function catchBackButton(): void {
  const user = framework.fetchObject('user');
  const context = framework.fetchObject('context');
  if (!user || !context || user.isInFtue()) return;
  if (context.current_context === 'home_view' && !context.current_soft_context) showCard('confirm_app_exit');
  else revertContext();
}
