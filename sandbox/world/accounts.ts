import { createHash } from 'node:crypto';
import { type Form, text } from '../form';
import type { Player } from './player';

/** What a signed-in client sends with every request, and whose it is. */
export interface Account {
  token: string;
  signedRequest: string;
  player: Player;
}

interface Login {
  password: string;
  account: Account;
}

/** Providers whose tokens name their player, as in `fb:anna`. A guest's token is whatever the device made up. */
const PROVIDERS = ['fb', 'gg', 'aa', 'amazon'];

const digest = (...parts: string[]): string => createHash('sha256').update(parts.join('\n')).digest('hex');

const addressOf = (email: string): string => email.trim().toLowerCase();

const nameFrom = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1);

/** Who may play as whom: e-mail addresses with their passwords, and the providers' tokens. */
export class Accounts {
  private readonly logins = new Map<string, Login>();
  private readonly byToken = new Map<string, Account>();

  constructor(private readonly newPlayer: (name: string) => Player) {}

  /** An address that nobody has used opens a new player, with this password from now on. */
  signIn(email: string, password: string): Account | undefined {
    const address = addressOf(email);
    const known = this.logins.get(address);
    if (known) return known.password === password ? known.account : undefined;
    if (!/^[^@]+@[^@]+$/.test(address) || !password) return undefined;
    const player = this.newPlayer(nameFrom(address.split('@')[0]!));
    player.email = address;
    return this.register(address, password, player);
  }

  /** Gives a player an e-mail address and a password, or a new password. */
  register(email: string, password: string, player: Player): Account {
    const address = addressOf(email);
    const before = this.logins.get(address);
    if (before) this.byToken.delete(before.account.token);
    const account = this.open(digest(address, password), player);
    this.logins.set(address, { password, account });
    return account;
  }

  find(email: string): Player | undefined {
    return this.logins.get(addressOf(email))?.account.player;
  }

  /** Whose request this is, by the sign-in fields that it carries. */
  session(form: Form): Account | undefined {
    const token = text(form.access_token);
    const network = text(form.auth_network);
    const account = this.byToken.get(token) ?? this.fromProvider(network, token);
    if (!account) return undefined;
    const signed = text(form.signed_request);
    // Providers give a token only: the first answer brings the signed request.
    const first = !signed && network !== 'pass';
    return first || signed === account.signedRequest ? account : undefined;
  }

  private fromProvider(network: string, token: string): Account | undefined {
    const [provider = '', name] = token.split(':');
    const named = name && PROVIDERS.includes(provider) && nameFrom(name);
    // Guests and Amazon's players share a network key.
    const genuine = network === 'anon' ? token : named && provider === network;
    return genuine ? this.open(token, this.newPlayer(named || 'Survivor')) : undefined;
  }

  private open(token: string, player: Player): Account {
    const account = { token, signedRequest: digest(token, 'signed'), player };
    this.byToken.set(token, account);
    return account;
  }
}
