import type { WarLobby } from '../../../contract/wars';
import { some } from '../../../plugins/given';
import { type Count, integer } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';

/** A moment as the player's own clocks show it, and the zone's name in parentheses. */
function localTime(seconds?: Count) {
  const [moment, zone] = String(new Date((integer(seconds) ?? 0) * 1000)).split(/ GMT\S+ /);
  return { moment, zone };
}

/** The day of a war, by the stamp that names it. */
export function warDate(stamp?: Count): string {
  const seconds = integer(stamp);
  if (!seconds) return '';
  const day = new Date(seconds * 1000);
  const month = day.toLocaleDateString('en-US', { month: 'long' });
  return `${month} ${String(day.getDate()).padStart(2, '0')} ${day.getFullYear()}`;
}

export type LobbyPage = ReturnType<typeof lobbyPage>;

export function lobbyPage({ current_data: war, flags, ...lobby }: Omit<WarLobby, 'txn'>) {
  const { is_active, is_enrolled } = war ?? {};
  return {
    is_known: war !== undefined,
    start: war && localTime(war.start_ts),
    end: war && localTime(war.end_ts),
    count: war?.count,
    runs: trueLike(is_active),
    enrolled: trueLike(is_enrolled),
    faction_enrolled: trueLike(war?.is_faction_enrolled),
    can_join:
      lobby.can_join === undefined ? is_active === false && is_enrolled === false : trueLike(lobby.can_join),
    collect: trueLike(flags?.collect_pending) && (some(lobby.collect_data) ?? {}),
    last: trueLike(flags?.has_last_war) && lobby.last_war_data,
  };
}
