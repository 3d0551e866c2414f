import type { OwnProfile } from './profiles';
import type { Code, Count, Either, Known, List, MarkupText, Nothing, PlainText, Result, Txn } from './values';

/** Sent with every request, as those of other providers are. It may be empty, but without it nobody gets in. */
type Token = Either<{ access_token: string }, { accessToken: string }>;

/** A sign-in of the account network: an e-mail address and a password. */
type SignIn =
  | (Token & {
      result: true;
      /** Signs the requests from now on. */
      signed_request?: string;
      signedRequest?: string;
      /** Sent back with every request. */
      auth_secret?: string;
      authSecret?: string;
    })
  | { result?: false };

/** How far a guest's way to a safe account has come. */
export interface AccountLink {
  txn?: boolean;
  /** The address waits for the player's word that it's right. */
  show_continue?: boolean;
  msg?: MarkupText;
}

interface SecurityActions {
  login_tp_user: { form: { email: string; pass: string }; answer: SignIn };
  /** Sends a link by which a forgotten password is replaced. */
  reset_email: { form: { email: string }; answer: Txn };
  /** Gives a guest's account an address and a password. A link sent there confirms it. */
  secure_account: { form: { email: string; password_1: string; password_2: string }; answer: Txn };
  resend_secure_email: { answer: Txn };
  /** First 0, then 1 once the player has confirmed the address. */
  submit_link_account_email: {
    segments: [confirmed: 0 | 1];
    form: { email: string };
    answer: { link_state?: AccountLink };
  };
}

/** A class of characters. */
export interface CharacterClass {
  id: Count;
  name: PlainText;
  /** 1 well-rounded, 2 strong in attack, 3 strong in defence. */
  type: Code<1 | 2 | 3>;
  /** The large picture; the small one has "icon" for the "profile" in its address. */
  src: string;
  /** A tap takes this class, as it always does for newcomers. Without it, a tap shows what the class can do. */
  new_char?: boolean;
  /** In credits. */
  cost?: Count;
  /** What the player lacks. */
  locked?: PlainText;
  /** Its look, such as `yellow-button`. */
  action?: { class: string; icon: string; text: PlainText; disabled?: boolean };
  /** How long a point takes: `55 sec`. */
  attr?: List<{ icon: Known<'energy' | 'stamina' | 'health'>; title: PlainText; val: PlainText }>;
  perks_enabled?: boolean;
  perks?: List<{ desc: PlainText }>;
  items?: List<{ icon: string; name: PlainText; qty: Count; att: Count; def: Count }>;
}

export interface Characters {
  char_items: List<CharacterClass>;
  /** The player's own class. */
  sel?: Count;
  /** The choice can be put off. */
  close?: boolean;
  install_promo?: boolean;
}

interface CharacterActions {
  load_char_select: { answer: { char_data: Characters } };
  do_char_select: { segments: [character: Count]; answer: Result<OwnProfile> };
}

export interface Loadout {
  name: 'Loadout A' | 'Loadout B' | 'Loadout C';
  active?: boolean;
  attack: Count;
  defense: Count;
}

export interface Settings {
  first_name?: PlainText;
  email?: PlainText;
  has_email?: boolean;
  /** To the newsletter. */
  subscribed?: boolean;
  /** Players who are hurt are healed without asking, for cash. Left out, it stays as it was. */
  medic_enabled?: boolean;
  user_loadouts?: List<Loadout>;
  /** What became of a changed address, in the words of `msg`: false refuses it. */
  email_update?: boolean;
  msg?: MarkupText;
}

interface Subscription {
  result: boolean;
  msg: MarkupText;
}

interface SettingsActions {
  get_mobile_settings: { answer: Settings };
  save_general_settings: { form: { first_name: string; email: string }; answer: Settings };
  /** The loadout by its place, from 0. */
  save_fight_settings: { segments: [loadout: Count, medic: 0 | 1]; answer: Settings };
  subscribe_email: { form: { email: string }; answer: Subscription };
  unsubscribe_email: { answer: Subscription };
  delete_email: { answer: Subscription };
}

/** Relayed from the help desk. */
export interface Article {
  id: Count;
  title: MarkupText;
  body: MarkupText;
}

export interface Support {
  /** Players write tickets, in a form, instead of mails. */
  helpshift_enabled?: boolean;
  articles?: List<Article>;
  /** The category that the articles are from is true. */
  category?: Record<string, boolean>;
  email?: PlainText;
  first_name?: PlainText;
  /** What a ticket can be about: labels, and the values that are sent. */
  helpshift_categories?: Record<string, string>;
}

/** The categories, or the articles of the one that it names. */
export interface Help {
  /** Each `icon` by its name in the game-icons set. */
  menu_items?: List<{ id: string; icon: string; name: PlainText }>;
  category?: PlainText | false | null;
  articles?: List<Article>;
}

interface SupportActions {
  load_kayako_faq: { segments: [category: 'general' | 'purchasing' | 'gameplay']; answer: Support };
  load_kayako_help: { segments: [category: string]; answer: Help };
  /** For iPhones: the server sends the mail. */
  send_support_email: {
    form: { body: string; subject: string; from_email: string; to_email: string };
    answer: { txn_result: boolean; message: MarkupText };
  };
  do_submit_hs_ticket: {
    form: { name: string; email: string; category: string; subject: string; message: string };
    answer: Txn;
  };
  submit_nps_survey: {
    form: { rating: Count; reason: string; email: string; device_info: string };
    /** The rating as it was noted. */
    answer: { values?: { rating?: Count } };
  };
  skip_nps_survey: { answer: Nothing };
}

export interface AccountActions extends SecurityActions, CharacterActions, SettingsActions, SupportActions {}
