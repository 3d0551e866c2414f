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
  delayInitToCheckForSearchAds?(on: boolean): void;
  setIdentity(id: string): Promise<unknown>;
  initSession(): Promise<Record<string, unknown>>;
  userCompletedAction(action: string, data?: object): Promise<void>;
}

export function attribution(): Phone['attribution'] {
  const service = plugin<BranchPlugin>('Branch');
  return (
    service && {
      // Android has no such advertisements.
      delayInitToCheckForSearchAds: (on) => service.delayInitToCheckForSearchAds?.(on),
      setIdentity: (id) => {
        service.setIdentity(id).catch(() => {});
      },
      init: () => service.initSession(),
      userCompletedAction: (action, data) => service.userCompletedAction(action, data),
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

export const push = (): Phone['push'] => plugin('cordova.plugins.firebase.messaging');
