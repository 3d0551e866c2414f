import { AppConfig } from '../src/app/config/app_config';
import type deploymentFile from '../src/app/config/deployment.json';
import { pictureServers } from '../src/app/config/picture_servers';

type Deployment = typeof deploymentFile;

const withSocket = (address: string): string[] => [address, address.replace(/^http/, 'ws')];

/** An iPhone's shell serves the app and its data folder under a scheme of its own. Elsewhere they are 'self'. */
const APP = ["'self'", 'app:'];
const FACEBOOK_PICTURES = ['https://graph.facebook.com', 'https://*.fbcdn.net', 'https://*.fbsbx.com'];

/** What the page may load and whom it may call: itself, and what the deployment names. */
export function contentPolicy(deployment: Deployment): string {
  const [chat, battleRoyale] =
    AppConfig.env === 'prod'
      ? [deployment.chat_server, deployment.battle_royale_server]
      : [deployment.chat_server_dev, deployment.battle_royale_server_dev];
  const reports = deployment.error_service_token !== '';
  // In browsers players sign in with Facebook's own script.
  const facebook = deployment.facebook_app_id !== '';
  const pictures = pictureServers(deployment).filter((server) => server.startsWith('https:'));
  const rules: Record<string, string[]> = {
    'default-src': APP,
    'connect-src': [
      ...APP,
      deployment.game_server,
      deployment.content_server,
      ...withSocket(chat),
      ...withSocket(battleRoyale),
      ...(reports ? [deployment.error_service] : []),
      ...(facebook ? ['https://*.facebook.com'] : []),
    ],
    // No inline scripts, none made from text.
    'script-src': [
      ...APP,
      ...(reports ? [deployment.error_service_script] : []),
      ...(facebook ? ['https://connect.facebook.net'] : []),
    ],
    'style-src': [...APP, "'unsafe-inline'"],
    'font-src': [...APP, 'data:'],
    'img-src': [...APP, 'data:', ...pictures, ...FACEBOOK_PICTURES],
    'frame-src': [
      deployment.tutorial_videos,
      ...(deployment.battle_royale_video ? [deployment.battle_royale_video] : []),
      ...(facebook ? ['https://*.facebook.com'] : []),
    ],
    'object-src': ["'none'"],
    'base-uri': ["'none'"],
    // The game's own forms are read by its scripts. Facebook's script sends what is too long for an address.
    'form-action': facebook ? ['https://*.facebook.com'] : ["'none'"],
  };
  return Object.entries(rules)
    .map(([name, sources]) => `${name} ${sources.join(' ')}`)
    .join('; ');
}
