import type { Framework, NetworkKey, RequestOptions, SignInService } from './types';

export class Auth implements SignInService {
  constructor(private readonly framework: Framework) {}

  getNetwork(): NetworkKey | false {
    return false;
  }

  getAccessToken(): string | false {
    return false;
  }

  getAuthSecret(): string | false {
    return false;
  }

  getSignedRequest(): string | false {
    return false;
  }

  getSession(): number {
    return 0;
  }

  isAuthenticated(_network?: NetworkKey): boolean {
    return false;
  }

  refreshSignedRequest(_signedRequest: string): void {}

  async qCheckAuthStatus(): Promise<boolean> {
    return false;
  }

  async qAuthFB(): Promise<boolean> {
    throw false;
  }

  async qInitFB(): Promise<true> {
    return true;
  }

  async qAuthGoogle(): Promise<boolean> {
    throw false;
  }

  async qAuthApple(): Promise<boolean> {
    throw false;
  }

  async qAuthAmazon(): Promise<true> {
    throw false;
  }

  async qAuthAnon(): Promise<true> {
    throw false;
  }

  async qAuthSaved(_network: NetworkKey): Promise<boolean> {
    return false;
  }

  async qAuthPass(
    _path: string,
    _user: string,
    _password: string,
    _options: RequestOptions = {},
  ): Promise<boolean> {
    this.framework.log('Auth :: not signed in');
    return false;
  }

  async qLogout(): Promise<true> {
    return true;
  }

  async qWriteKeyChainEntry(_key: string, _service: string, _value: string): Promise<boolean> {
    return false;
  }
}
