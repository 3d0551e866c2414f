/*
 * Gets the tokens of three providers through the phone's plug-ins and shapes each as the answer
 * that sign-in expects. A missing plug-in ends in a thrown `false`, while a provider's failure is
 * logged by `reported` first.
 */
import { phone } from '../../phone';
import type { Framework } from '../types';
import { reported } from './reported';
import type { SavedSignIns, SignInAnswer } from './saved_sign_ins';

export async function signInWithGoogle(framework: Framework): Promise<SignInAnswer> {
  if (!phone.google) throw false;
  const { token } = await reported(
    framework,
    'qAuthGoogle :: Error or Cancelled login',
    phone.google.login(),
  );
  return { accessToken: token };
}

export async function signInWithApple(framework: Framework, saved: SavedSignIns): Promise<SignInAnswer> {
  // Unlike the `false` here, a failing Google or Apple call reaches the caller with the provider's
  // own error.
  if (!phone.apple) throw false;
  const answer = reported(framework, 'qAuthApple :: Error or Cancelled login', phone.apple.getToken());
  const [accessToken, secret] = await answer;
  // Later sign-ins may come without the secret that the first one told.
  return { accessToken, authSecret: secret || (await saved.read()).aa?.response.auth_secret };
}

export async function signInWithAmazon(framework: Framework): Promise<SignInAnswer> {
  const { amazonLogin } = phone;
  if (framework.currentTarget() !== 'amazon-fireos' || !amazonLogin) throw false;
  // `reported` has logged either failure by the time the empty catch drops it, so callers see just
  // `false`.
  try {
    await reported(framework, 'qAuthAmazon :: Error or Cancelled login', amazonLogin.login());
    const result = await reported(framework, 'qAuthAmazon :: Failed to call token', amazonLogin.getToken());
    if (result.access_token !== undefined) return { access_token: result.access_token };
    framework.err('Auth :: qAuthAmazon :: Failed to get token', { result });
  } catch {}
  throw false;
}
