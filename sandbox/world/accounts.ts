import { randomBytes, randomUUID, scryptSync, timingSafeEqual } from 'node:crypto';
import { type Form, text } from '../form';
import type { Player } from './player';

/** Somebody who is signed in, by what signs their requests. */
export interface Session {
  player: Player;
  signedRequest: string;
}

interface Login {
  player: Player;
  salt: Buffer;
  hash: Buffer;
}

const hashOf = (password: string, salt: Buffer): Buffer => scryptSync(password, salt, 32);

const addressOf = (email: string): string => email.trim().toLowerCase();

const nameFrom = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1);

/** Providers whose tokens name their user, as in `fb:anna:1736`: the next token of the same one ends otherwise. */
const PROVIDERS = ['fb', 'gg', 'aa'];

/** Stands in for the question to the provider whose token it is. */
function askProvider(network: string, token: string): { user: string; name: string } | undefined {
  const [provider = '', name = ''] = token.split(':');
  // Guests and Amazon's players share a network key. Some guests have no more than the id of their phone.
  const isGenuine =
    network === 'anon' ? provider : PROVIDERS.includes(network) && provider === network && name;
  if (!isGenuine) return undefined;
  return { user: `${network}/${provider}:${name}`, name: provider === 'guest' ? '' : name };
}

/** Who may play as whom: e-mail addresses with their passwords, and the users of the providers. */
export class Accounts {
  /** Hears whose old sign-ins have just ended. */
  onNewPassword?: (player: Player) => void;
  private readonly logins = new Map<string, Login>();
  private readonly users = new Map<string, Player>();
  /** Whose requests carry which signature. */
  private readonly signatures = new Map<string, Player>();

  constructor(private readonly newPlayer: (name: string) => Player) {}

  /** So that anybody can try the game at once, an address that nobody has used opens a new player. */
  signIn(email: string, password: string): Session | undefined {
    const address = addressOf(email);
    const known = this.logins.get(address);
    if (known) {
      const isRight = timingSafeEqual(hashOf(password, known.salt), known.hash);
      return isRight ? this.open(known.player) : undefined;
    }
    if (!/^[^@\s<>]+@[^@\s<>]+$/.test(address) || !password) return undefined;
    const player = this.newPlayer(nameFrom(address.split('@')[0]!));
    player.email = address;
    this.register(address, password, player);
    return this.open(player);
  }

  /** Gives a player an e-mail address and a password, or a new password, which ends what the old one has opened. */
  register(email: string, password: string, player: Player): void {
    const address = addressOf(email);
    const before = this.logins.get(address)?.player;
    if (before) this.signOutEverywhere(before);
    const salt = randomBytes(16);
    this.logins.set(address, { player, salt, hash: hashOf(password, salt) });
  }

  find(email: string): Player | undefined {
    return this.logins.get(addressOf(email))?.player;
  }

  /** Whose request this is. Our own signature says so; a first request has none, and brings a provider's token. */
  session(form: Form): Session | undefined {
    const signedRequest = text(form.signed_request);
    const player = this.signatures.get(signedRequest);
    if (player) return { player, signedRequest };
    const known = askProvider(text(form.auth_network), text(form.access_token));
    return known && this.open(this.playerOf(known));
  }

  private playerOf({ user, name }: { user: string; name: string }): Player {
    const player = this.users.get(user) ?? this.newPlayer(nameFrom(name || 'survivor'));
    this.users.set(user, player);
    return player;
  }

  /** From now on this signature is the player's. */
  sign(signedRequest: string, player: Player): Session {
    this.signatures.set(signedRequest, player);
    return { player, signedRequest };
  }

  private signOutEverywhere(player: Player): void {
    for (const [signature, owner] of this.signatures) {
      if (owner === player) this.signatures.delete(signature);
    }
    player.handshake = randomUUID();
    this.onNewPassword?.(player);
  }

  private open(player: Player): Session {
    const [known] = [...this.signatures].find(([, owner]) => owner === player) ?? [];
    return this.sign(known ?? randomUUID(), player);
  }
}
