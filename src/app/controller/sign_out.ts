import { framework } from '../../plugins/framework';
import { displayFacebookReloginPrompt, returnToLogin } from './login';
import { resetUser } from './player';

let endedSession = -1;

/** The server no longer knows the sign-in. Every answer says so from now on, but the door opens once. */
export function signOutByServer(expiredToken: boolean): void {
  if (endedSession === framework.getSession()) return;
  endedSession = framework.getSession();
  resetUser();
  if (framework.getNetwork() === 'fb' && expiredToken) displayFacebookReloginPrompt();
  else returnToLogin('invalid_server_response');
}
