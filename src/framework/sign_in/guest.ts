import { phone } from '../../phone';
import type { Framework } from '../types';
import { reported } from './reported';

/** A guest is known by the phone itself: by its keychain on iOS, elsewhere by the cloud's anonymous sign-in. */
export async function fetchGuestToken(framework: Framework): Promise<string> {
  const target = framework.currentTarget();
  if (target === 'ios') {
    try {
      return await qRefreshKeyChainEntry(framework);
    } catch (error) {
      framework.err('Auth :: Unable to refresh keychain', error);
      throw false;
    }
  }
  const { cloudAuth } = phone;
  if (target === 'web' || !cloudAuth) throw false;
  await reported(framework, 'qAuthAnon :: signInAnonymously Error', cloudAuth.signInAnonymously());
  return reported(framework, 'qAuthAnon :: getIdToken Error', cloudAuth.getIdToken(false));
}

/** The entry is the guest's account: a keychain that can't be read is no reason to write a new one. */
async function qRefreshKeyChainEntry(framework: Framework): Promise<string> {
  if (!phone.keychain) throw false;
  const key = framework.config<string>('framework.keychain_token_id') || '';
  const service = framework.config<string>('framework.keychain_namespace') || '';
  const kept = await phone.keychain.get(key, service);
  if (kept !== false) return kept;
  // Whoever knows it plays as this guest, and the phone's own id is told to others, such as the attribution service.
  const seed = framework.getString('access_token') || crypto.getRandomValues(new Uint32Array(4)).join('-');
  await qWriteKeyChainEntry(framework, key, service, seed);
  return seed;
}

export async function qWriteKeyChainEntry(
  framework: Framework,
  key: string,
  service: string,
  value: string,
): Promise<boolean> {
  if (!phone.keychain) return false;
  try {
    await phone.keychain.set(key, service, value);
  } catch (error) {
    framework.err('Auth :: Unable to write keychain entry', error);
    throw false;
  }
  framework.log(`Auth :: Wrote keychain entry ${key}`);
  return true;
}
