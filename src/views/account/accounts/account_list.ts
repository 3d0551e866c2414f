import type { NetworkKey } from '../../../framework/types';
import type { TextOf } from '../../../plugins/qor_language';

interface Network {
  /** Its name in the language file; also the setting that numbers its game server. */
  name: 'facebook' | 'tessaroplay';
  logo: string;
}

/** Players of Facebook have a game server of their own. All others share the account network's. */
const NETWORKS: Record<NetworkKey, Network> = {
  fb: { name: 'facebook', logo: 'facebook' },
  pass: { name: 'tessaroplay', logo: 'tessaroplay' },
  anon: { name: 'tessaroplay', logo: 'tessaroplay' },
  gg: { name: 'tessaroplay', logo: 'android' },
  aa: { name: 'tessaroplay', logo: 'apple' },
};

export const networkOf = (key: NetworkKey): Network => NETWORKS[key];

/** The networks that a player can switch to, and the controls that do it. */
const SWITCHES = [
  { network: 'fb', button: 'server_connect_to_fb' },
  { network: 'pass', button: 'server_connect_to_tp' },
  // These are signed in to at the door. From here a player only comes back to them.
  { network: 'anon', button: 'server_back_to_anon' },
  { network: 'gg', button: 'server_back_to_gg' },
  { network: 'aa', button: 'server_back_to_aa' },
] as const;

/** The player's other accounts, each with the character that this phone has last seen there. */
export function otherAccounts(current: NetworkKey, stored: (key: string) => string | false) {
  return SWITCHES.filter(({ network }) => network !== current).flatMap(({ network, button }) => {
    const [src, alias, lvl] = ['img', 'alias', 'lvl'].map((part) => stored(`${network}_srv_${part}`));
    if (src && alias) return { network, button, known: true, src, alias, lvl };
    return network === 'fb' || network === 'pass' ? { network, button, known: false } : [];
  });
}

/** Guests are asked to secure their account, and reminded until they have opened the link. */
export function guestState(
  network: NetworkKey | false,
  { has_email, tp_pending }: { has_email?: boolean; tp_pending?: boolean },
): 'insecure' | 'submitted' | false {
  if (network !== 'anon') return false;
  if (tp_pending === true) return 'submitted';
  return has_email === false && 'insecure';
}

export interface Credentials {
  email: string;
  password_1: string;
  password_2: string;
}

/** What keeps an account from being secured: the key of the first problem's text. */
export function problemWith({ email, password_1, password_2 }: Credentials): TextOf<'secure'> | false {
  if (!email) return 'email_required';
  if (password_1 !== password_2) return 'password_mismatch';
  return !password_1 && 'empty_password';
}
