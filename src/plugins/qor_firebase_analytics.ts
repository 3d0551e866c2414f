import type { Framework } from '../framework/types';
import { phone } from '../phone';

// The service refuses longer values.
const LONGEST_PARAMETER = 100;
const LONGEST_PROPERTY = 36;

/** Events, screens and player properties for the mobile analytics service. */
export class QorFirebaseAnalytics {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }

  logEvent(name: string, params?: Record<string, unknown>): void {
    if (!phone.analytics) return;
    if (params) {
      for (const key of Object.keys(params)) params[key] = cut(params[key], LONGEST_PARAMETER);
    }
    this.report(phone.analytics.logEvent(name, params), 'logEvent', { name, params });
  }

  setScreen(screenName: string, screenClass?: string | null): void {
    if (!phone.analytics) return;
    this.report(phone.analytics.setScreen(screenName, screenClass), 'setScreen', { screenName, screenClass });
  }

  setUserId(id: string): void {
    if (!phone.analytics) return;
    this.report(phone.analytics.setUserId(id), 'setUserId', { id });
  }

  setUserProperty(key: string, value: unknown): void {
    if (!phone.analytics) return;
    const text = cut(value, LONGEST_PROPERTY);
    this.report(phone.analytics.setUserProperty(key, text), 'setUserProperty', { key, value: text });
  }

  private report(sent: Promise<void>, operation: string, detail: object): void {
    sent.catch((error) => {
      this.framework.err(`QorFirebaseAnalytics :: ${operation} error`, { error, ...detail });
    });
  }
}

/** Null is a caller's mistake: it fails here and is reported, where the service would keep a wrong value. */
function cut(value: unknown, length: number): string {
  return value === undefined ? 'undefined' : (value as object).toString().slice(0, length);
}
