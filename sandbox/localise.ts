import deployment from '../src/app/config/deployment.json';

type Address = keyof typeof deployment;

const chat: Address[] = ['chat_server', 'chat_server_plain', 'chat_server_dev', 'chat_server_dev_plain'];

/** Where the content server stands below the address of the sandbox. */
export const CONTENT = '/content/';

/** The default addresses of the deployment, and what stands for them at an address of the sandbox. */
function replacements(origin: string): [string, string][] {
  const socket = (address: string) => address.replace(/^http/, 'ws');
  return [
    [deployment.game_server, `${origin}/`],
    [deployment.content_server, `${origin}${CONTENT}`],
    ...chat.flatMap((name): [string, string][] => [
      [deployment[name], origin],
      [socket(deployment[name]), socket(origin)],
    ]),
  ];
}

/**
 * Points a text of the build (the page, a script) at the address that it was asked by, so that the game
 * runs under every host name and port. `releaseKey` is what content updates are signed with.
 */
export function localise(text: string, origin: string, releaseKey: string): string {
  const pointed = replacements(origin).reduce((all, [from, to]) => all.replaceAll(from, to), text);
  return pointed.replace(/\brelease_key:""/g, () => `release_key:${JSON.stringify(releaseKey)}`);
}
