import type { History, HistoryEntry } from '../../../contract/news';
import { listOf } from '../../../plugins/given';
import { trueLike } from '../../../ui/outcome';
import type { NewsPanelOptions } from '../panel/entry_panel';
import { ageOf } from '../seen';

const NOTHING = 'Empty List';
const BOOSTS = ['energy_boosts_send', 'stamina_boosts_send'];

/** Without the one entry that only says that there is none. */
export function eventsOf(activity: History['activity']): HistoryEntry[] {
  const events = listOf(activity);
  return events.length === 1 && events[0]!.title === NOTHING ? [] : events;
}

const idOf = ({ full_ts, u_id }: HistoryEntry): string => `${full_ts}_${u_id}`;

/** The newest are those that the badge has counted. */
export const historyRow = (entry: HistoryEntry, index: number, unseen: number) => ({
  ...entry,
  id: idOf(entry),
  index,
  age: ageOf(entry.ts),
  fresh: index < unseen,
});

export function panelFor(entry: HistoryEntry): NewsPanelOptions {
  const { type = '', full_ts, u_id, tu_id, act, is_own } = entry;
  const action = BOOSTS.includes(type) ? 'boost' : act?.type;
  return {
    type: 'history',
    ts: full_ts,
    u_id,
    tu_id,
    is_own: trueLike(is_own),
    button_id: idOf(entry),
    button_class: action && `${action}-action`,
    action_type: type,
  };
}
