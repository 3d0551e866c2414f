import { framework } from '../../plugins/framework';
import { showCard } from '../../ui/cards';
import { byId, removeById } from '../../ui/dom';
import { triggerLoadedFn } from './loading';
import { checkPendingPurchases } from './purchases';
import { isSleeping, reboot } from './sleep';

const CHECK_EVERY = 3000;

export const display404Card = () => showCard('connection_404');
export const displayCORSCard = () => showCard('connection_zero');
export const displayTimeoutCard = () => showCard('connection_timeout');

/** Keeps the lost-connection card in step with the connection, for the life of the page. */
export function watchConnection(): void {
  let connected = framework.isConnected();
  setInterval(() => {
    const before = connected;
    connected = framework.isConnected();
    toggleConnectionCard(connected);
    if (isSleeping()) return;
    // A request made in a gap too short for this check waits in the queue all the same.
    framework.qProcessRequestQueue();
    if (!before) checkPendingPurchases();
  }, CHECK_EVERY);
}

export function toggleConnectionCard(connected: boolean): void {
  const shown = byId('connection_card_container');
  if (!connected && !shown) showCard('connection_lost');
  if (connected && shown) {
    triggerLoadedFn();
    removeById('card_container');
  }
}

/** "Retry" and "Reload" on the connection cards: always a way on. */
export async function leaveConnectionCard(): Promise<void> {
  if (!framework.isConnected()) {
    toggleConnectionCard(false);
    return;
  }
  triggerLoadedFn();
  removeById('card_container');
  const user = framework.fetchObject('user');
  const context = framework.fetchObject('context');
  const atHome = globalThis.hasBootedAppHome && user && !user.isInFtue();
  if (!atHome || !context || !(await context.redirect())) reboot();
}
