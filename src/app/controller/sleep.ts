import { phone } from '../../phone';
import { framework } from '../../plugins/framework';
import { clearLayers } from '../../ui/layers';
import { disconnectChat, leaveChat, qWakeChat } from './chat';
import { pauseBackgroundMusic, playBackgroundMusic } from './sounds';
import { dropUnsentText, keepUnsentText } from './unsent';
import { markSessionEnd, trackSessionStart } from './usage';

/** Counts the times that the player left or came back: what one of them began may end after the next. */
let moves = 0;

export function appResigning(): void {
  moves += 1;
  const now = Date.now();
  pauseBackgroundMusic();
  keepUnsentText();
  leaveChat();
  disconnectChat();
  const badges = framework.fetchObject('badges');
  if (badges) badges.goToSleep();
  markSessionEnd(now);
  framework.writeString('dvm_sleep_time', String(now));
}

export async function appActivating(): Promise<void> {
  moves += 1;
  const move = moves;
  dropUnsentText();
  const version = Number.parseInt(phone.device?.version ?? '', 10);
  // These systems keep the connection type of the moment the app was paused.
  if (framework.currentTarget() === 'android' && version >= 7) await phone.network?.refresh().catch(() => {});
  if (move === moves) await qWakeUp();
  if (move !== moves) return;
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
  keepUnsentText();
  // The chat keeps its drafts as it closes.
  clearLayers();
  phone.splash?.show();
  location.reload();
}

export function clearNotificationBadge(): void {
  framework.plugin('QorFirebaseMessaging', 'clearNotificationBadge');
}
