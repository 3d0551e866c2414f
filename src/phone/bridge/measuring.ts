import type { Phone } from '../types';
import { plugin } from './plugin';

/**
 * Plug-ins: cordova-plugin-firebase-analytics, branch-cordova-sdk, cordova-plugin-idfa,
 * cordova-plugin-firebase-messaging. They give promises by themselves.
 */

interface AnalyticsPlugin {
  logEvent(name: string, params: object): Promise<void>;
  setCurrentScreen(name: string): Promise<void>;
  setUserId(id: string): Promise<void>;
  setUserProperty(name: string, value: string): Promise<void>;
  setEnabled(enabled: boolean): Promise<void>;
}

export function analytics(): Phone['analytics'] {
  const service = plugin<AnalyticsPlugin>('cordova.plugins.firebase.analytics');
  return (
    service && {
      logEvent: (name, params = {}) => service.logEvent(name, params),
      setScreen: (name) => service.setCurrentScreen(name),
      setUserId: (id) => service.setUserId(id),
      setUserProperty: (name, value) => service.setUserProperty(name, value),
      setEnabled: (enabled) => service.setEnabled(enabled),
    }
  );
}

interface BranchPlugin {
  delayInitToCheckForSearchAds(on: boolean): void;
  setIdentity(id: string): Promise<unknown>;
  initSession(): Promise<Record<string, unknown>>;
  sendBranchEvent(action: string, details?: { customData: Record<string, string> }): Promise<unknown>;
}

export function attribution(): Phone['attribution'] {
  const service = plugin<BranchPlugin>('Branch');
  return (
    service && {
      delayInitToCheckForSearchAds: (on) => service.delayInitToCheckForSearchAds(on),
      setIdentity: (id) => {
        service.setIdentity(id).catch(() => {});
      },
      init: () => service.initSession(),
      async userCompletedAction(action, data) {
        // Only texts under this name reach the service. The phone never says that an event was sent.
        const customData = data && Object.fromEntries(Object.entries(data).map(([k, v]) => [k, String(v)]));
        service.sendBranchEvent(action, customData && { customData }).catch(() => {});
      },
    }
  );
}

interface IdfaPlugin {
  getInfo(): Promise<{
    idfa?: string;
    aaid?: string;
    limitAdTracking?: boolean;
    trackingLimited?: boolean;
  }>;
}

export function advertising(): Phone['advertising'] {
  const service = plugin<IdfaPlugin>('cordova.plugins.idfa');
  return (
    service && {
      async info() {
        const { idfa, aaid, limitAdTracking, trackingLimited } = await service.getInfo();
        return { idfa, aaid, limitAdTracking: limitAdTracking ?? trackingLimited ?? false };
      },
    }
  );
}

type PushPlugin = NonNullable<Phone['push']>;

export function push(): Phone['push'] {
  const service = plugin<PushPlugin>('cordova.plugins.firebase.messaging');
  return (
    service && {
      onMessage: (handler) => service.onMessage(handler),
      onBackgroundMessage: (handler) => service.onBackgroundMessage(handler),
      // The plug-in tells that there is a new token, and not which.
      onTokenRefresh: (handler) =>
        service.onTokenRefresh(() => {
          service.getToken().then(handler, () => {});
        }),
      getToken: () => {
        // Android hides all messages until the player allows them. An iPhone is asked when the game says so.
        if (plugin('cordova.platformId') === 'android') service.requestPermission().catch(() => {});
        return service.getToken();
      },
      setBadge: (count) => service.setBadge(count),
      requestPermission: () => service.requestPermission(),
    }
  );
}
