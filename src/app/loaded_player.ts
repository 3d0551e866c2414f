import { framework } from '../plugins/framework';
import type { SharedObjects } from '../registry';

/** The player's record while someone plays: not at the door, nor after a sign-out. */
export function loadedPlayer(): SharedObjects['user'] | false {
  const user = framework.fetchObject('user');
  return user && user.get('is_valid') === true && user;
}

export function isInTutorial(): boolean {
  const player = loadedPlayer();
  return player && player.isInFtue();
}

/** Only a new start brings a player back who has no home screen yet, or whom the tutorial guides. */
export function hasHomeScreen(): boolean {
  const player = loadedPlayer();
  return globalThis.hasBootedAppHome && player && !player.isInFtue();
}
