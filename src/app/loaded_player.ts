import { framework } from '../plugins/framework';
import type { SharedObjects } from '../registry';
import { standingView } from '../ui/registered';
import type { UserFields } from './models/user_fields';

/** The player's record while someone plays: not at the door, nor after a sign-out. */
export function loadedPlayer(): SharedObjects['user'] | false {
  const user = framework.fetchObject('user');
  return user && user.get('is_valid') === true && user;
}

/** A field of that record; undefined where nobody plays. */
export function playerField<Name extends keyof UserFields>(name: Name): UserFields[Name] | undefined {
  const player = loadedPlayer();
  return player ? player.get(name) : undefined;
}

/** How much energy or stamina there is by now: it refills without a word from the server. */
export function leftOf(gauge: 'en' | 'st'): number {
  const header = standingView('header');
  return Number(header ? header.figures.current()[gauge] : playerField(gauge));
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
