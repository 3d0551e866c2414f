/*
 * Signs in and out of Facebook through one Provider shape, which `findProvider` fills with the
 * native plug-in or, without one, with the web SDK. The SDK has to be loaded first by
 * `loadFacebookSdk`, or a page without the plug-in finds no provider and the sign-in throws
 * `false`.
 */
import type { FacebookLogin } from '../../globals';
import { phone } from '../../phone';
import type { Framework } from '../types';

/** The native plug-in, or the web SDK in its shape. */
interface Provider {
  login(permissions: string[]): Promise<FacebookLogin>;
  logout(): Promise<void>;
}

export async function signInWithFacebook(framework: Framework): Promise<FacebookLogin['authResponse']> {
  const provider = findProvider();
  if (!provider) throw false;
  try {
    const answer = await provider.login(framework.config<string[]>('facebook.permissions') || []);
    return answer.authResponse;
  } catch (error) {
    // Plug-ins may reject with plain objects, so these are searched as JSON, in lower case.
    const reason = `${error instanceof Error ? error.message : JSON.stringify(error)}`.toLowerCase();
    // A cancelled login is the player's choice and isn't logged as an error.
    if (reason.includes('cancelled')) throw error;
    // The player chose another account than the one that the plug-in still holds.
    if (reason.includes('different')) signOutOfFacebook();
    else framework.err('Auth :: qAuthFB :: Failed logging into Facebook', error);
    throw error;
  }
}

export function signOutOfFacebook(): void {
  findProvider()
    ?.logout()
    .catch(() => {});
}

export async function loadFacebookSdk(framework: Framework): Promise<void> {
  // An SDK that is there already isn't loaded or initialised again.
  if (globalThis.FB) return;
  await new Promise<void>((resolve, reject) => {
    const script = document.createElement('script');
    script.src = 'https://connect.facebook.net/en_US/sdk.js';
    script.onload = () => {
      globalThis.FB?.init({
        appId: framework.config('facebook.app_id') || '',
        version: `v${framework.config('facebook.graph_version')}`,
        xfbml: true,
      });
      resolve();
    };
    script.onerror = () => reject('facebook_sdk_not_loaded');
    document.head.append(script);
  });
  framework.log('Auth :: Facebook SDK started');
}

function findProvider(): Provider | undefined {
  const sdk = globalThis.FB;
  // The plug-in wins even when the SDK is loaded too.
  if (phone.facebook || !sdk) return phone.facebook;
  return {
    async login(permissions) {
      const known = await new Promise<FacebookLogin>((resolve) => sdk.getLoginStatus(resolve));
      // A player whom the SDK already knows gets no login dialog.
      if (known.authResponse) return known;
      return new Promise((resolve) => sdk.login(resolve, { scope: permissions.join(',') }));
    },
    logout: () => new Promise((resolve) => sdk.logout(resolve)),
  };
}
