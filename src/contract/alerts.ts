import type { Badges } from './common';
import type { Ally } from './squad';
import type { Count, Flag, List, MarkupText, Maybe, Moment, PlainText, SecondsLeft, Txn } from './values';

/** Somebody of the top squad, and what they have earned for the player. */
interface Earner {
  uid: Count;
  val: Count;
  name: PlainText;
  src?: string;
  fbsrc?: string;
}

/** What somebody did that waits for the player's answer. Gifts get theirs elsewhere. */
export interface Alert {
  type: 'invite' | 'boost' | 'earnings' | 'gift';
  /** Whoever did it. */
  u_id: Count;
  raw_ts: Moment;
  /** How long ago, in words. */
  ts?: PlainText;
  name: PlainText;
  src?: string;
  fbsrc?: string;
  /** Of an invite. */
  msg?: MarkupText;
  /** The type of a boost. */
  b_id?: Count;
  /** What all earners have earned together, and how many they are. */
  val?: Count;
  count?: Count;
  top_earn?: List<Earner>;
}

export interface Alerts extends Badges {
  alerts?: Maybe<Alert[]>;
  pending_gifts?: Count;
}

interface AlertActions {
  load_new_alerts: { answer: Alerts };
  /** Without `acc` they aren't allies now. */
  do_accept_invite: { segments: [player: Count]; answer: { response?: Txn & { acc?: boolean } } & Badges };
  do_ignore_invite: { segments: [player: Count]; answer: { response?: Txn } & Badges };
  do_accept_invite_all: { answer: { response?: Txn } & Badges };
  do_ignore_invite_all: { answer: { response?: Txn } & Badges };
  do_accept_boost: { segments: [type: Count, player: Count]; answer: Txn & Badges };
  do_accept_boost_all: {
    /** The senders, by the types of their boosts. */
    form: { user_id_array: Record<string, Count[]> };
    answer: { response?: Txn } & Badges;
  };
  /** All of them at once. */
  do_accept_earnings: { answer: Txn & Badges };
}

interface Sender {
  from_user_id: Count;
  name: PlainText;
  u_img?: string;
}

/** What an ally has sent, until it is used. */
export interface Boost extends Sender {
  boost_id: Count;
  sent_ts?: Moment;
}

/** An ally shares adrenaline with whoever is quick. */
export interface BoostOffer extends Sender {
  u_id: Count;
  params?: { expire_ts: Moment };
}

export interface Boosts {
  energy_boosts?: Maybe<Boost[]>;
  stamina_boosts?: Maybe<Boost[]>;
  attack_boosts?: Maybe<BoostOffer[]>;
  /** By the types of boosts. */
  boosts_objects?: { [type in 1 | 2]?: { max_pending: Count } };
  /** Until the next one can be used. */
  energy_to?: SecondsLeft | null;
  stamina_to?: SecondsLeft | null;
  has_energy_to: boolean;
  has_stamina_to: boolean;
  vaccine_time_left?: SecondsLeft | null;
  has_active_attack_boost: boolean;
}

/** Boosts of type 1 fill the energy, of type 2 the stamina. */
interface BoostActions {
  /** How many wait to be accepted, and what can be asked for or offered now. */
  get_boost_count: { answer: { boosts: Count; request_en: Flag; request_st: Flag; send_atk: Flag } };
  /** Free places have no id. Without a list, everybody has got one. */
  get_top_allies: { segments: [type: Count]; answer: { top_alliance?: Maybe<(Ally | { u_id: false })[]> } };
  send_boosts: {
    segments: [type: Count];
    form: { target_ids: Count[] };
    /** What became of each boost, by the ally's id. */
    answer: (Txn | { response: Txn }) & { sent?: Record<string, PlainText> };
  };
  send_attack_boost: { answer: Txn };
  request_boost: { segments: [type: Count]; answer: Txn };
  load_boost_requests: { answer: Boosts };
  use_boost: {
    segments: [type: Count | 'attack', from: Count];
    /** Adrenaline has no type. */
    answer: (Txn | { response: Txn } | { result: Flag; value?: MarkupText }) & { type?: Count };
  };
}

export interface AlertsActions extends AlertActions, BoostActions {}
