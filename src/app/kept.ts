import { framework } from '../plugins/framework';
import { isRecord } from '../plugins/record';
import { loadedPlayer } from './loaded_player';

type Records = [name: string, record: [until: number, value: unknown]][];

const KEY = 'kept_for_a_while';

const now = (): number => Math.floor(framework.serverNow() / 1000);

/** In seconds. The time is corrected now and then. */
const TOLERANCE = 60;

/**
 * What this device remembers for a while, for the player who is there: another one finds nothing of it.
 * `const pages = keptFor<Page>('boards', 1200)`
 */
export const keptFor = <T>(shelf: string, seconds: number) => ({
  /** All that isn't too old yet. What would last longer than it may was kept under a wrong clock. */
  read: (): Record<string, T> =>
    Object.fromEntries(
      records()
        .filter(([name, [until]]) => name.startsWith(`${shelf}/`) && until - now() <= seconds + TOLERANCE)
        .map(([name, [, value]]) => [name.slice(shelf.length + 1), value as T]),
    ),

  keep(name: string, value: T, since = now()): void {
    const own = `${shelf}/${name}`;
    write([...records().filter(([other]) => other !== own), [own, [since + seconds, value]]]);
  },
});

/** Throws away what is too old, and what is another player's. */
export const clearKept = (): void => {
  records();
};

function records(): Records {
  const player = playerId();
  const stored = framework.getObject(KEY);
  if (!player || stored === false) return [];
  const own = isRecord(stored) && stored.player === player && isRecord(stored.records);
  const all: Records = own ? Object.entries(stored.records) : [];
  const fresh = all.filter(([, [until]]) => until >= now());
  if (fresh.length === 0) framework.deleteItem(KEY);
  else if (fresh.length < all.length) write(fresh);
  return fresh;
}

function write(all: Records): void {
  const player = playerId();
  if (player) framework.writeObject(KEY, { player, records: Object.fromEntries(all) });
}

function playerId(): string | false {
  const player = loadedPlayer();
  return player && String(player.get('user_id'));
}
