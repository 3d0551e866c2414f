import deployment from '../src/app/config/deployment.json' with { type: 'json' };

const socket = (address: string): string => address.replace(/^http/, 'ws');

const chat = [
  deployment.chat_server,
  deployment.chat_server_plain,
  deployment.chat_server_dev,
  deployment.chat_server_dev_plain,
];
const battleRoyale = [deployment.battle_royale_server, deployment.battle_royale_server_dev];

/** Updated content comes from a phone's data folder, under the schemes of its shell. */
const DATA_FOLDER = ['file:', 'app:', 'cdvfile:', 'filesystem:'];

const rules: Record<string, string[]> = {
  'default-src': ['*', 'data:', 'blob:', ...DATA_FOLDER],
  'connect-src': [
    "'self'",
    ...DATA_FOLDER,
    deployment.game_server,
    deployment.content_server,
    ...[...chat, ...battleRoyale].flatMap((address) => [address, socket(address)]),
    deployment.error_service,
    'https://graph.facebook.com',
  ],
  // No inline scripts, none made from text.
  'script-src': [
    "'self'",
    ...DATA_FOLDER,
    deployment.content_server,
    ...chat,
    deployment.error_service_script,
    'https://connect.facebook.net',
  ],
  'style-src': ["'self'", "'unsafe-inline'", ...DATA_FOLDER, deployment.content_server],
  'object-src': ["'none'"],
  'base-uri': ["'none'"],
};

/** What the page may load and whom it may call. */
export const contentPolicy = (): string =>
  Object.entries(rules)
    .map(([name, sources]) => `${name} ${sources.filter(Boolean).join(' ')}`)
    .join('; ');
