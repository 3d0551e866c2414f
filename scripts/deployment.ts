interface Kind {
  /** Ends the sentence "<name> must be ...". */
  is: string;
  pattern: RegExp;
  /** The game does without it. */
  optional?: boolean;
}

const HOST = String.raw`https:\/\/[\w.-]+(:\d+)?`;
const address = (is: string, rest: string): Kind => ({ is, pattern: new RegExp(`^${HOST}${rest}$`) });

/** Passwords, sign-ons and scripts travel to and from these: never in the clear. */
const folder = address('an https address that ends in "/"', String.raw`\/([^\s"'?#;,]+\/)?`);
const server = address('an https address without a path or a last "/"', '');
const site = address('an https address without a last "/"', String.raw`(\/[^\s"'?#;,/]+)*`);
const script = address('an https address', String.raw`\/[^\s"'#;,]+`);
/** The game adds a question to it. */
const link = address('an https address without "?" and "#"', String.raw`(\/[^\s"'?#]*)?`);
/** The player reads it outside the game. */
const page: Kind = { is: 'the address of a page', pattern: /^https?:\/\/[^\s"'<>]+$/ };
const email: Kind = { is: 'an e-mail address', pattern: /^[^\s@<>"']+@[^\s@<>"']+$/ };
/** Empty, it is a stand-in. */
const key: Kind = { is: 'a key without blanks and quotes', pattern: /^[^\s"'\\]*$/ };
const facebookId: Kind = { is: "the app's number on Facebook, digits alone", pattern: /^\d*$/ };
/** Under a test key, players would count among Branch's test data. */
const attributionKey: Kind = { is: "Branch's live key, key_live_...", pattern: /^(key_live_\w+)?$/ };
const releaseKey: Kind = {
  is: 'the public half that `npm run release` prints',
  pattern: /^(MFkwEwYHKoZIzj0CAQYIKoZIzj0DAQcDQgAE[\w+/]{86}==)?$/,
};
const orNone = (kind: Kind): Kind => ({ ...kind, optional: true });

/** What each name of `deployment.json` must be. */
const settings: Record<string, Kind> = {
  game_server: folder,
  content_server: folder,
  account_pictures: folder,
  chat_server: server,
  chat_server_dev: orNone(server),
  battle_royale_server: server,
  battle_royale_server_dev: orNone(server),
  /** Its pages stand in frames of the tutorial list. */
  tutorial_videos: server,
  /** How a battle royale is played; none shows no video. */
  battle_royale_video: orNone(script),
  error_service: site,
  error_service_script: script,

  share_site: site,
  custom_link_site: site,
  referral_link: link,
  install_link_brannik: link,
  install_link_quorra: link,
  install_link_ostrel: link,
  install_link_morvaine: link,

  mobile_web_morvaine: page,
  /** No screen shows where these two lead. */
  mobile_web_brannik: orNone(page),
  mobile_web_quorra: orNone(page),
  app_store_page: page,
  app_store_review_page: page,
  play_store_page: page,
  amazon_store_page: page,

  forum: page,
  chat_guidelines: page,
  lounge_closed: page,
  battle_arena_changes: page,
  terms: page,
  privacy: page,
  support_site: page,
  support_email: email,

  instagram_page: orNone(page),
  facebook_page: orNone(page),
  facebook_invite_link: orNone(page),
  facebook_channel: orNone(page),
  twitter_page: orNone(page),

  facebook_app_id: facebookId,
  facebook_client_token: key,
  app_store_id: key,
  /** Nothing reads these three yet. */
  google_project_number: orNone(key),
  google_client_id: orNone(key),
  play_billing_key: orNone(key),
  attribution_key: attributionKey,
  amazon_api_key: key,
  error_service_token: key,
  release_key: releaseKey,
};

/** A key may still be missing, an address never. */
export const isKey = (name: string): boolean => settings[name]?.pattern.test('') === true;

/** Every mistake in a deployment, a sentence each. */
export function findMistakes(deployment: Record<string, unknown>): string[] {
  const unknown = Object.keys(deployment).filter((name) => !Object.hasOwn(settings, name));
  const wrong = Object.entries(settings).filter(([name, { pattern, optional }]) => {
    const value = deployment[name];
    return !(typeof value === 'string' && (pattern.test(value) || (optional && value === '')));
  });
  return [
    ...unknown.map((name) => `${name} is no setting`),
    ...wrong.map(([name, { is }]) =>
      typeof deployment[name] === 'number' ? `${name} must stand in quotes` : `${name} must be ${is}`,
    ),
  ];
}

/** What is still to be filled in before players come: empty keys, and names under `.test`, which lead nowhere. */
export const findStandIns = (deployment: Record<string, string>): string[] =>
  Object.entries(deployment).flatMap(([name, value]) =>
    /\.test(?![\w.-])/.test(value) || (value === '' && !settings[name]?.optional) ? [name] : [],
  );
