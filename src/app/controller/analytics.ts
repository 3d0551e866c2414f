import { phone } from '../../phone';
import { framework } from '../../plugins/framework';
import { QUIETLY } from '../../ui/action';

/** Events that the maker's own endpoint counts too: the road from the first start to the first purchase. */
const FUNNEL = new Set([
  'ftue_app_initialized',
  'app_initialized',
  'first_purchase',
  'login',
  'login_prompt',
  'tutorial_begin',
  'tutorial_step',
  'tutorial_complete',
  'login_initiated',
]);

/** The page's web analytics service, where the deployment loads one. */
interface WebAnalytics {
  event(name: string, params?: object): void;
  page(name: string): void;
  user(id: unknown): void;
}

declare global {
  var webAnalytics: WebAnalytics | undefined;
}

/** A staff member acts as this player; the server decides whether to allow it. */
let altLoginId: number | false = false;

export const getAltLoginId = (): number | false => altLoginId;

/** The stored id counts for one run only. */
export function checkAltLoginId(): void {
  altLoginId = framework.getInteger('alt_login_id');
  framework.deleteItem('alt_login_id');
}

export function canTrackAnalytics(): boolean {
  return altLoginId === false && phone.native?.isTestLab !== true;
}

export function logAnalyticsEvent(name: string, params?: Record<string, unknown>): void {
  if (!canTrackAnalytics()) return;
  framework.log(`DrovekMobile :: logAnalyticsEvent ${name} ${JSON.stringify(params ?? {})}`);
  if (!framework.isNativeApp()) {
    globalThis.webAnalytics?.event(name, params);
    return;
  }
  framework.plugin('QorFirebaseAnalytics', 'logEvent', [name, params && { ...params }]);
  if (name === 'ftue_app_initialized') logTessarolyticsEvent('app_initialized', { first: 1 });
  else if (FUNNEL.has(name)) logTessarolyticsEvent(name, params);
}

export function setAnalyticsScreen(name: string, screenClass: string | null = null): void {
  if (!canTrackAnalytics()) return;
  if (framework.isNativeApp()) framework.plugin('QorFirebaseAnalytics', 'setScreen', [name, screenClass]);
  else globalThis.webAnalytics?.page(name);
}

export function setAnalyticsUserId(id: unknown): void {
  if (!canTrackAnalytics()) return;
  if (framework.isNativeApp()) framework.plugin('QorFirebaseAnalytics', 'setUserId', [String(id)]);
  else globalThis.webAnalytics?.user(id);
}

export function setAnalyticsUserProperty(name: string, value: unknown): void {
  if (canTrackAnalytics()) framework.plugin('QorFirebaseAnalytics', 'setUserProperty', [name, value]);
}

export async function logTessarolyticsEvent(key: string, value: object = {}): Promise<void> {
  if (!canTrackAnalytics()) return;
  const { state } = await framework.ask('log_tessarolytics_event/', {
    req_id: 'DrovekMobile.logTessarolyticsEvent',
    may_be_empty: true,
    ...QUIETLY,
    dont_track: true,
    can_queue: true,
    data: { event_key: key, event_value: value, ...deviceFields() },
  });
  framework.log(
    state === 'answered'
      ? 'DrovekMobile :: Success logging event to log tessarolytics'
      : 'DrovekMobile :: Failed to log tessarolytics',
  );
}

/** What is known of the device: a field without a value is left out. */
export function deviceFields(): { deviceUUID?: string; advertisingId?: string } {
  const advertisingId = framework.plugin('QorAttribution', 'getAdvertisingId');
  return {
    ...(phone.device && { deviceUUID: phone.device.uuid }),
    ...(advertisingId && { advertisingId }),
  };
}
