import { framework } from '../../plugins/framework';
import { forgetNews } from '../../ui/news';
import { setBaseTemplateVariables } from './base_variables';
import { leaveChat } from './chat';
import { clearFrame } from './frame';
import { awaitPlayer } from './launch';
import { triggerLoadedFn } from './loading';
import { displayFacebookReloginPrompt, returnToLogin } from './login';
import { loadUser, resetUser } from './player';
import { keepUnsentText } from './unsent';

/** Someone has signed in: at start, at the door, or by a switch of accounts out of a running game. */
export function enterGame(): void {
  forgetPlayer();
  if (framework.getNetwork() === 'fb') framework.setFlag('fb_previous_login');
  setBaseTemplateVariables();
  awaitPlayer();
  loadUser('user_loaded');
}

let endedSession = 0;

/** The server no longer knows the sign-in. Every answer says so from now on, but the door opens once. */
export function signOutByServer(expiredToken: boolean): void {
  if (!framework.isAuthenticated() || framework.getSession() === endedSession) return;
  // Whoever signs in again as the same player writes on.
  keepUnsentText();
  leaveChat();
  framework.endSession();
  endedSession = framework.getSession();
  forgetPlayer();
  // Nothing that the player was waiting for may cover the door, such as a purchase in the phone's store.
  triggerLoadedFn();
  if (framework.getNetwork() === 'fb' && expiredToken) displayFacebookReloginPrompt();
  else returnToLogin('invalid_server_response');
}

/** Leaves nothing of whoever played: no record, no screen, no card. */
export function forgetPlayer(): void {
  resetUser();
  clearFrame();
  forgetNews();
  globalThis.hasBootedAppHome = false;
}
