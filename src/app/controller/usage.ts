import { framework } from '../../plugins/framework';
import type { Incoming } from '../models/user_fields';
import { logAnalyticsEvent, setAnalyticsUserId, setAnalyticsUserProperty } from './analytics';

/** The first run is followed step by step; a step counts only after the one before it. */
type Step = 'ftue_framework_initialized' | 'ftue_app_initialized' | 'ftue_login_prompt';

const advance = (from: Step | false, to: string): boolean => {
  if (framework.getString('ftue_tracking') !== from) return false;
  framework.writeString('ftue_tracking', to);
  return true;
};

export function trackFrameworkStart(): void {
  const first = !framework.getObject('session_object') && advance(false, 'ftue_framework_initialized');
  logAnalyticsEvent(first ? 'ftue_framework_initialized' : 'framework_initialized');
}

export function trackAppStart(): void {
  const first = advance('ftue_framework_initialized', 'ftue_app_initialized');
  logAnalyticsEvent(first ? 'ftue_app_initialized' : 'app_initialized');
}

export function trackLoginPrompt(reason: string): void {
  const first = advance('ftue_app_initialized', 'ftue_login_prompt');
  if (first) logAnalyticsEvent('ftue_login_prompt', { reason });
  logAnalyticsEvent('login_prompt', first ? { reason, first: 1 } : { reason });
}

function trackSignIn(kind: 'sign_up' | 'login', method: string): void {
  const first = advance('ftue_login_prompt', `ftue_${kind}`);
  if (first) logAnalyticsEvent(`ftue_${kind}`, { method });
  logAnalyticsEvent(kind, first ? { method, first: 1 } : { method });
}

const METHODS: Record<string, string> = { fb: 'facebook', gg: 'google', pass: 'emailpassword' };

/** Reports a sign-in with the properties by which players are told apart. */
export function setUserProperties(player: Incoming, newInstall: boolean): void {
  const network = framework.getNetwork() || '';
  trackSignIn(newInstall ? 'sign_up' : 'login', METHODS[network] ?? 'anonymous');
  const properties: Record<string, unknown> = {
    network: network === 'fb' ? 'facebook' : 'tessaroplay',
    third_party_id: player.third_party_id,
    t1t2_user: player.t1t2_custom_dimension,
    t1t2_app: player.app_t1t2_custom_dimension,
    installed_platforms: player.platform_custom_dimension,
    in_faction: player.in_faction ? 'true' : 'false',
    loyalty_tier: player.loyalty_tier,
    level: player.lvl,
  };
  for (const [name, value] of Object.entries(properties)) setAnalyticsUserProperty(name, value);
  setAnalyticsUserId(player.u_id);
  setAnalyticsUserProperty('install_time', player.install);
  trackSessionStart();
}

interface Visits {
  count: number;
  ts: number;
  cts: number;
}

const NEW_VISIT = 1800;
const LONG_ABSENCE = 432_000;
const DAY = 86_400;

/** Names for the players who come back: after this many visits. */
const MILESTONES: Record<number, string> = { 1: 'repeat_user', 9: 'regular_user', 49: 'committed_user' };

/** Counts visits: one ends when nothing happened for half an hour. */
export function trackSessionStart(now = Math.floor(Date.now() / 1000)): void {
  const visits = framework.getObject<Visits>('session_object');
  if (!visits) {
    framework.writeObject('session_object', { count: 1, ts: now, cts: now });
    return;
  }
  if (visits.ts + NEW_VISIT >= now) return;
  if (visits.ts + LONG_ABSENCE < now) {
    logAnalyticsEvent('inactive_to_active', { inactive_days: Math.floor((now - visits.ts) / DAY) });
  }
  const milestone = MILESTONES[visits.count];
  if (milestone) logAnalyticsEvent(milestone, { days_to_goal: Math.floor((now - visits.cts) / DAY) });
  framework.writeObject('session_object', { ...visits, ts: now, count: visits.count + 1 });
  setAnalyticsUserProperty('active_time', now);
}

/** The visit lasts until the app goes to the background. */
export function markSessionEnd(now: number): void {
  const visits = framework.getObject<Visits>('session_object');
  if (visits) framework.writeObject('session_object', { ...visits, ts: Math.floor(now / 1000) });
}
