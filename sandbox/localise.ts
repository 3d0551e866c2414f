import { contentPolicy } from '../scripts/content_policy';
import { isKey } from '../scripts/deployment';
import { AppConfig } from '../src/app/config/app_config';
import deployment from '../src/app/config/deployment.json' with { type: 'json' };

/** Where the content server stands below the address of the sandbox. */
export const CONTENT = '/content/';
/** Where the sandbox stands in for pages that others host: the forum, the stores, the terms of use. */
export const OUTSIDE = '/outside/';
/** Links to the game begin so. Nobody is there: the client follows them itself. */
export const SHARE_SITE = 'https://play.tessaroplay.test';
const FACEBOOK = 'https://connect.facebook.net/en_US/sdk.js';

/** The only record that the build leaves as a text. */
const RECORD = /JSON\.parse\((["'`])\{.*?\}\1\)/g;
const POLICY = /(?<="Content-Security-Policy" content=")[^"]*/;

/** The sandbox is a deployment of its own, whatever the build names: none of its servers, none of its keys. */
function deploymentAt(origin: string, release_key: string): typeof deployment {
  const outside = Object.keys(deployment).map((name) => [name, isKey(name) ? '' : origin + OUTSIDE + name]);
  return {
    ...Object.fromEntries(outside),
    game_server: `${origin}/`,
    content_server: origin + CONTENT,
    account_pictures: `${origin}${OUTSIDE}account_pictures/`,
    chat_server: origin,
    // An endpoint beside the chat.
    battle_royale_server: `${origin}/royale`,
    tutorial_videos: origin,
    battle_royale_video: '',
    share_site: SHARE_SITE,
    custom_link_site: 'https://go.tessaroapps.test',
    referral_link: 'https://morvaine.links.test/refer',
    support_email: 'support@morvaine.test',
    instagram_page: `${origin}${OUTSIDE}morvaine_game`,
    facebook_page: `${origin}${OUTSIDE}PlayMorvaine`,
    twitter_page: `${origin}${OUTSIDE}PlayMorvaine`,
    release_key,
  };
}

/**
 * Points a text of the build (the page, a script) at the address that it was asked by, so that the game
 * runs under every host name and port. `releaseKey` is what content updates are signed with.
 */
export function localise(text: string, origin: string, releaseKey: string): string {
  const local = deploymentAt(origin, releaseKey);
  return (
    text
      .replace(RECORD, () => `(${JSON.stringify(local)})`)
      // The battle royale waits for a client that is still to come.
      .replace(/minimum_version:"[\d.]+"/, `minimum_version:"${AppConfig.version}"`)
      .replace(POLICY, () => contentPolicy(local))
      .replaceAll(FACEBOOK, `${origin}/sandbox/facebook.js`)
  );
}
