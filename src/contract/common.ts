import type { PlayerRecord } from './player';
import type { Count, Flag, Maybe } from './values';

/** What every request carries beside its own fields, as far as it is known. */
export interface CommonForm {
  /** Who asks: the server's own signature from an earlier answer. */
  signed_request: string;
  /** What the sign-in's provider gave out. */
  access_token: string;
  auth_secret: string;
  auth_network: 'fb' | 'gg' | 'aa' | 'anon' | 'pass';
  /** The player that a member of staff asks for. */
  tessaro_force_uid: Count;
  client_version: string;
  advertisingId: string;
  oauth2_v3: Flag;
  /** From the link that brought the player: the tag of a referral, and a pair for statistics. */
  tag: string;
  t_1: string;
  t_2: string;
}

/** How much is new, by its badge. */
export interface Notifications {
  /** On the footer: what allies have done, what has happened to the player, and what the game's makers tell. */
  feed_count?: Count;
  history_count?: Count;
  updates_count?: Count;
  /** In the menu: the faction's board, and messages. Then those of the squad, and those of others. */
  faction_count?: Count;
  message_count?: Count;
  squad_message_count?: Count;
  public_message_count?: Count;
  /** On the bell: all alerts. Then invites, boosts and earnings among them. */
  alliance_count?: Count;
  invite_count?: Count;
  boost_count?: Count;
  earn_count?: Count;
}

/** Answers about what was new bring the counts as they are by then. */
export interface Badges {
  notifications?: Notifications;
  /** What the player shows at the chat server from now on. */
  encoded_handshake?: string;
}

/** What any answer may bring beside its own fields. */
export interface Common {
  /** What has changed in the player's record. Fields left out keep their value. */
  user?: Maybe<Partial<PlayerRecord>>;
  /** Signs the next requests. */
  signed_request?: string;
  /** Exactly true ends the sign-in. */
  invalid?: boolean;
  /** With `invalid`: the sign-in was valid once. */
  expired_token?: boolean;
  /** Whatever it holds, it asks for `mobile_network_updates`. */
  network_updates?: unknown;
  /** In place of a screen, or of the player's record at a sign-in: the `msg` of a `response` says why it doesn't open. */
  generic_error?: boolean;
  /** The action was broken off: what is told to the error service. */
  abort_execution?: unknown;
}
