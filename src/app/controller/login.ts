import type { NetworkKey } from '../../framework/types';
import { framework } from '../../plugins/framework';
import { showCard } from '../../ui/cards';
import { findView } from '../../ui/registered';
import { loadedPlayer } from '../loaded_player';
import { logAnalyticsEvent } from './analytics';
import { setInlineContext } from './contexts';
import { triggerLoadedFn, triggerLoadingFn } from './loading';
import { trackLoginPrompt } from './usage';

/** How a sign-in ended, or that the player wants one. */
export interface LoginEvent {
  event: 'auth_fail' | 'auth_attempt';
  login_type: NetworkKey;
  error?: unknown;
}

/** Why the player stands before the door. */
type LoginReason =
  | 'auth_check_false'
  | 'failed_auth'
  | 'load_user_error'
  | 'no_user_server_response'
  | 'invalid_server_response'
  | 'failed_fb_relogin'
  | 'home_view_not_authd'
  | 'logout_all_accounts'
  | 'login_to_tessaroplay';

export function displayLoginView(reason: LoginReason, failure?: LoginEvent): void {
  framework.log(`DrovekMobile :: Displaying login view from trigger ${reason}`);
  if (failure?.login_type === 'fb') showCard('facebook_login_failure', failure.error);
  findView('login_view').render(failure);
  trackLoginPrompt(reason);
}

/** The door, with no way back to what lies behind it. */
export function returnToLogin(reason: LoginReason, failure?: LoginEvent): void {
  displayLoginView(reason, failure);
  setInlineContext('initial_login_view');
}

/** A player who wanted to switch accounts still has the old one: they aren't sent to the door for it. */
export function handleFailedSignIn(failure: LoginEvent): void {
  if (!loadedPlayer()) returnToLogin('failed_auth', failure);
  else if (failure.login_type === 'pass') displayLoginView('failed_auth', failure);
  else showCard('facebook_login_failure', failure.error);
}

export async function displayFacebookReloginPrompt(): Promise<void> {
  alert('Facebook session has expired, please continue to login.');
  const completed = await signInThrough(async () => {
    await framework.qInitFB();
    await framework.qAuthFB();
  });
  logAnalyticsEvent('fb_expiry_relogin', { result: completed ? 'success' : 'failed' });
  if (!completed) returnToLogin('failed_fb_relogin');
}

/** Waits for a provider, and tells whether it answered. What came of it, the sign-in layer announces by itself. */
export async function signInThrough(provider: () => Promise<unknown>): Promise<boolean> {
  const session = framework.getSession();
  triggerLoadingFn();
  const completed = await provider().then(
    () => true,
    () => false,
  );
  // After a sign-in the panel stands for the player's record, which is on its way.
  if (session === framework.getSession()) triggerLoadedFn();
  return completed;
}
