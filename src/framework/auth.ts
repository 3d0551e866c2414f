/*
 * Holds the one current sign-in in memory and keeps a saved entry for each network, so that a
 * later start or a switch of accounts can restore it. The sign-in methods fetch an answer from a
 * provider or the server and pass it to `handleAuthResponse`, which normalises it, replaces the
 * current player, saves the entry and notifies the app. Restoring takes the same path with a saved
 * answer. Logging out empties both the memory and the saved entries.
 */
import { phone } from '../phone';
import { parseAnswer } from './network_request';
import { signInWithAmazon, signInWithApple, signInWithGoogle } from './sign_in/accounts';
import { loadFacebookSdk, signInWithFacebook, signOutOfFacebook } from './sign_in/facebook';
import { fetchGuestToken, qWriteKeyChainEntry } from './sign_in/guest';
import { SavedSignIns, type SignInAnswer } from './sign_in/saved_sign_ins';
import type { Framework, NetworkKey, RequestOptions, SignInService } from './types';

const snakeCase = [
  ['accessToken', 'access_token'],
  ['authSecret', 'auth_secret'],
  ['signedRequest', 'signed_request'],
] as const;

/** Who the player is signed in as, and every road that leads there. */
export class Auth implements SignInService {
  private network: NetworkKey | false = false;
  private access_token: string | false = false;
  private auth_secret: string | false = false;
  private signed_request: string | false = false;
  /**
   * Rises with each accepted sign-in, logout and `endSession`, but not when a signature is
   * renewed. Comparing it with a number taken earlier tells whether the session is still the same.
   */
  private session = 0;
  private readonly saved: SavedSignIns;

  constructor(private readonly framework: Framework) {
    this.saved = new SavedSignIns(framework);
  }

  getNetwork(): NetworkKey | false {
    return this.network;
  }

  getAccessToken(): string | false {
    return this.access_token;
  }

  getAuthSecret(): string | false {
    return this.auth_secret;
  }

  getSignedRequest(): string | false {
    return this.signed_request;
  }

  getSession(): number {
    return this.session;
  }

  endSession(): void {
    this.session += 1;
  }

  isAuthenticated(network?: NetworkKey): boolean {
    return network ? this.network === network : this.network !== false;
  }

  /**
   * An answer without a token leaves the current player signed in. Only an undefined token is
   * refused, so an empty string passes. `quiet` holds back the notice, not the log line.
   */
  handleAuthResponse(network: NetworkKey, answer: unknown, quiet?: boolean): void {
    const response = normalise(answer);
    if (response.access_token === undefined) {
      if (quiet !== true) this.notifyFailure(network, 'invalid_token');
      this.framework.log(`Auth :: Unable to sign in with ${network}`);
      return;
    }
    this.session += 1;
    this.network = network;
    this.access_token = response.access_token as string;
    this.auth_secret = (response.auth_secret as string) || false;
    // A secret or signature that is missing or empty becomes false, so nothing of the previous
    // account lingers in these fields.
    this.signed_request = (response.signed_request as string) || false;
    this.saved.change((saved) => {
      // Only this network's entry is replaced, which lets the player switch back to the others.
      // `ts` decides which of them the next start restores.
      saved[network] = { response, network, ts: Date.now() };
    });
    this.framework.notify('user_authenticated', 'app');
    this.framework.log(`Auth :: Signed in with ${network}`);
  }

  refreshSignedRequest(signedRequest: string): void {
    // The old signature is taken before the field changes, because the comparison below needs the
    // value that this tab last saved.
    const { network, access_token, signed_request: before } = this;
    if (signedRequest === before) return;
    this.signed_request = signedRequest;
    if (!network) return;
    this.saved.change((saved) => {
      const response = saved[network]?.response;
      if (!response) return;
      // In another tab, somebody else may have signed in since. Tokens may be empty.
      const isOurs = access_token
        ? response.access_token === access_token
        : (response.signed_request || false) === before;
      if (isOurs) response.signed_request = signedRequest;
    });
  }

  async qCheckAuthStatus(): Promise<boolean> {
    // The newest entry wins; with none saved, `latest` is undefined and Facebook is asked instead.
    const [latest] = Object.values(await this.saved.read()).sort((a, b) => b.ts - a.ts);
    if (latest) {
      this.handleAuthResponse(latest.network, latest.response, true);
    } else if (phone.facebook) {
      // A failed status call becomes undefined, which normalises to an empty answer and is refused
      // quietly, so a start without a sign-in raises no `auth_fail`.
      const status = await phone.facebook.getLoginStatus().catch(() => undefined);
      this.handleAuthResponse('fb', status?.authResponse, true);
    }
    return this.isAuthenticated();
  }

  async qAuthSaved(network: NetworkKey): Promise<boolean> {
    // A player already on this network is left alone, so neither the session number nor the saved
    // time changes.
    if (!this.isAuthenticated(network)) {
      const entry = (await this.saved.read())[network];
      if (entry) this.handleAuthResponse(network, entry.response);
    }
    return this.isAuthenticated(network);
  }

  async qLogout(): Promise<true> {
    // The fields are emptied before the wait, so nobody counts as signed in while the saved
    // entries are being cleared.
    this.session += 1;
    this.network = false;
    this.access_token = false;
    this.auth_secret = false;
    this.signed_request = false;
    const saved = await this.saved.clear();
    // `clear` hands back the entries it removed, which tell whether a Facebook sign-in has to be
    // ended too.
    if (saved.fb) signOutOfFacebook();
    this.framework.notify('user_logout', 'app');
    return true;
  }

  /** Whoever plays goes on; the next start finds nobody, also not in the keychain. */
  forgetSaved(): void {
    this.saved.clear();
  }

  async qInitFB(): Promise<true> {
    if (this.framework.currentTarget() === 'web') await loadFacebookSdk(this.framework);
    return true;
  }

  async qAuthFB(): Promise<boolean> {
    return this.finish('fb', await signInWithFacebook(this.framework));
  }

  async qAuthGoogle(): Promise<boolean> {
    return this.finish('gg', await signInWithGoogle(this.framework));
  }

  async qAuthApple(): Promise<boolean> {
    return this.finish('aa', await signInWithApple(this.framework, this.saved));
  }

  async qAuthAmazon(): Promise<true> {
    // Amazon accounts and guests share the `anon` entry, so signing in with one replaces the
    // other.
    this.handleAuthResponse('anon', await signInWithAmazon(this.framework));
    return true;
  }

  async qAuthAnon(): Promise<true> {
    this.handleAuthResponse('anon', { access_token: await fetchGuestToken(this.framework) });
    return true;
  }

  async qAuthPass(
    path: string,
    user: string,
    password: string,
    options: RequestOptions = {},
  ): Promise<boolean> {
    // `options` is spread last and can override each setting above, including `data`.
    const reply = await this.framework.ask(path as 'login_tp_user', {
      method: 'POST',
      dont_parse: true,
      dont_track: true,
      data: { user, pass: password },
      ...options,
    });
    try {
      // Thrown inside the `try` so that a failed request and an unreadable answer both end in the
      // same notice before the caller gets the error. A readable refusal resolves to false
      // instead.
      if (reply.state !== 'answered') throw reply.state === 'failed' ? reply.reason : reply.state;
      // It came as a text, whatever its type says.
      const answer = parseAnswer(String(reply.answer)) as Partial<typeof reply.answer> | null;
      if (answer?.result) {
        this.handleAuthResponse('pass', answer);
        return this.isAuthenticated('pass');
      }
    } catch (error) {
      this.notifyFailure('pass', error);
      throw error;
    }
    this.notifyFailure('pass', 'login_failed');
    return false;
  }

  qWriteKeyChainEntry(key: string, service: string, value: string): Promise<boolean> {
    return qWriteKeyChainEntry(this.framework, key, service, value);
  }

  private finish(network: NetworkKey, answer: unknown): boolean {
    this.handleAuthResponse(network, answer);
    if (!this.isAuthenticated(network)) this.notifyFailure(network);
    return this.isAuthenticated(network);
  }

  private notifyFailure(network: NetworkKey, error?: unknown): void {
    // The `error` member is left out altogether when there is none, so listeners can tell a bare
    // failure from one with a cause.
    const data = { login_type: network, event: 'auth_fail', ...(error !== undefined && { error }) };
    this.framework.notify('auth_fail', 'app', data);
  }
}

/** The providers' own spelling gives way to the server's. */
function normalise(answer: unknown): SignInAnswer {
  // Works on a copy, so the provider's object is not changed. For example, { accessToken: 't',
  // userID: 7 } becomes { access_token: 't', userID: 7 }. A snake-case value that is already there
  // wins.
  const response: SignInAnswer = { ...(answer as object) };
  for (const [camel, snake] of snakeCase) {
    if (response[camel] == null || response[snake] != null) continue;
    response[snake] = response[camel];
    delete response[camel];
  }
  return response;
}
