import { AppConfig } from '../src/app/config/app_config';
import deployment from '../src/app/config/deployment.json' with { type: 'json' };

/** Where the content server stands below the address of the sandbox. */
export const CONTENT = '/content/';
/** Where the sandbox stands in for pages that others host: the forum, the stores, the terms of use. */
export const OUTSIDE = '/outside/';
const FACEBOOK = 'https://connect.facebook.net/en_US/sdk.js';

const CHAT = ['chat_server', 'chat_server_plain', 'chat_server_dev', 'chat_server_dev_plain'];
/** Names that the client takes apart or that nothing here stands for. */
const KEPT = /^(battle_royale|error_service|facebook_channel|share_site|custom_link|referral_link)/;

const socket = (address: string): string => address.replace(/^http/, 'ws');

/** What stands for an address of the deployment at an address of the sandbox. */
function replacements(name: string, address: string, origin: string): [from: string, to: string][] {
  if (name === 'game_server') return [[address, `${origin}/`]];
  if (name === 'content_server') return [[address, origin + CONTENT]];
  if (CHAT.includes(name))
    return [
      [address, origin],
      [socket(address), socket(origin)],
    ];
  const end = address.endsWith('/') ? '/' : '';
  return address.startsWith('https:') && !KEPT.test(name) ? [[address, origin + OUTSIDE + name + end]] : [];
}

/**
 * Points a text of the build (the page, a script) at the address that it was asked by, so that the game
 * runs under every host name and port. `releaseKey` is what content updates are signed with.
 */
export function localise(text: string, origin: string, releaseKey: string): string {
  const addresses = Object.entries(deployment).flatMap(([name, address]) =>
    replacements(name, address, origin),
  );
  // An iPhone's app hands out its own images, from a web server inside the phone.
  addresses.push([AppConfig.platform_settings.ios.webserver_url, origin]);
  addresses.push([FACEBOOK, `${origin}/sandbox/facebook.js`]);
  const pointed = addresses.reduce((all, [from, to]) => all.replaceAll(from, to), text);
  return pointed.replace(/\brelease_key:""/g, () => `release_key:${JSON.stringify(releaseKey)}`);
}
