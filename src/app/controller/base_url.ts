import type { Target } from '../../framework/types';
import { framework } from '../../plugins/framework';

const TARGET_PATHS: Record<Target, string> = {
  ios: 'ios/',
  android: 'and/',
  'amazon-fireos': 'amz/',
  web: 'web/',
};

/** Requests go to the game server of the player's network and target. */
export function modifyBaseURL(): void {
  const root = framework.config('framework.base_url');
  const network = framework.getNetwork() === 'fb' ? 'fb' : '';
  const url = `${root}${network}${TARGET_PATHS[framework.currentTarget()]}mobile/`;
  framework.log(`DrovekMobile :: Changing Base URL from ${root} to ${url}`);
  framework.setConfig('base_url', url);
}
