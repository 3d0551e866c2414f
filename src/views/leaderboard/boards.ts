import { formatNumber } from '../../app/controller/format';
import type { FactionRow, OwnRow, Remembered, Sorting } from '../../contract/leaderboard';
import type { TextOf } from '../../plugins/qor_language';
import { type AnyRecord, isRecord } from '../../plugins/record';
import { trueLike } from '../../ui/outcome';

export type Tab = 'friends' | 'world' | 'faction' | 'memorial';

/** Of a player, a faction, or somebody who is gone: it has the fields of its own board. */
export type Row = Partial<OwnRow & FactionRow & Remembered>;

interface Column {
  /** Of a row. */
  field: keyof Row;
  /** Its title's name in the language. */
  text: TextOf<'leaderboard'>;
  /** How the server knows the column. One without can't be sorted by. */
  sort?: Sorting;
}

const column = (field: keyof Row, text: Column['text'], sort?: Sorting): Column => ({ field, text, sort });
const season = [column('div', 'division'), column('pts', 'points')];

/** What each filter shows beside the names. */
export const COLUMNS: Record<string, Column[]> = {
  '': [
    column('lvl', 'level', 'level'),
    column('g_pts', 'gamer_points', 'gamer_points'),
    column('a_qty', 'achievements', 'num_achievements'),
    column('cash', 'bank', 'bank_balance'),
  ],
  battle: [
    column('b_kills', 'battle_kills', 'battle_kills'),
    column('b_wins', 'battle_wins', 'battle_wins'),
    column('p_max_dmg', 'battle_attack', 'hardest_punch'),
  ],
  bounty: [
    column('hl_kills', 'kills', 'hitlist_kills'),
    column('hl_wins', 'wins', 'hitlist_wins'),
    column('hl_max', 'max_won', 'hitlist_max_cash'),
    column('hl_max_placed', 'max_listed', 'hitlist_max_placed'),
  ],
  quest: [
    column('q_qty', 'quests', 'quests_completed'),
    column('q_helped', 'quests_assisted', 'quests_helped'),
  ],
  boss: [column('bs_kills', 'boss_kills', 'boss_kills'), column('bs_help', 'boss_help', 'boss_help')],
  challenge: [
    column('mg_wins', 'challenge_wins', 'challenge_wins'),
    column('mg_help', 'challenge_help', 'challenge_help'),
  ],
  current: season,
  last: season,
  all: season,
  memorial: [column('level', 'level'), column('time_played', 'time')],
};

type Filter = '' | TextOf<'filter_leaderboard'> | 'memorial';
const PLAYER_FILTERS: Filter[] = ['', 'battle', 'bounty', 'quest', 'boss', 'challenge'];
/** The first is what a tab opens with. */
export const FILTERS: Record<Tab, Filter[]> = {
  friends: PLAYER_FILTERS,
  world: PLAYER_FILTERS,
  faction: ['current', 'last', 'all'],
  memorial: ['memorial'],
};

export const pageSize = (tab: Tab): number => (tab === 'friends' ? 25 : 30);

/** Factions and the dead have no further pages. */
export const turnsPages = (tab: Tab): boolean => tab === 'friends' || tab === 'world';

export interface BoardPage {
  rows: Row[];
  /** The player's own row, wherever it stands. */
  own?: Row;
  sort?: string;
}

const isRow = (value: unknown): value is Row => isRecord(value) && !('data' in value);
const isPlace = (key: string): boolean => /^\d+$/.test(key);
const ownRow = ({ self_rank }: AnyRecord): Row | undefined =>
  isRecord(self_rank?.data) ? self_rank.data : undefined;

/** A list of the first answer, which holds the first page of each filter. */
export function firstPage(answer: AnyRecord, tab: Tab, filter: string): BoardPage {
  const name = tab === 'memorial' ? 'memorial_all' : [tab, filter].filter(Boolean).join('_');
  const list: AnyRecord = answer[name] ?? {};
  const rows = Object.keys(list)
    .filter((key) => isPlace(key) && isRow(list[key]))
    .map((key) => list[key]);
  const shown = turnsPages(tab) ? rows.slice(0, pageSize(tab)) : rows;
  return { rows: shown, own: ownRow(list), sort: list.sort };
}

/** An answer that brings a single page. The player's record, which comes with every answer, is no row. */
export const laterPage = ({ user: _, ...answer }: AnyRecord): BoardPage => ({
  rows: Object.entries(answer).flatMap(([key, row]) =>
    isRow(row) && (isPlace(key) || 'name' in row) ? [row] : [],
  ),
  own: ownRow(answer),
  sort: answer.sort,
});

const OWN = 'leaderboard_you';
const RIBBONS = ['', 'leaderboard_1', 'leaderboard_2', 'leaderboard_3'];

export function boardRow(row: Row, rank: number, filter: string, self = trueLike(row.self)) {
  const ribbon = self ? RIBBONS[rank] || OWN : RIBBONS[rank];
  return {
    rank,
    ribbon,
    /** A ribbon says it all, but that of the player's own row. */
    place: ribbon && ribbon !== OWN ? 0 : rank,
    self,
    uid: row.uid,
    name: row.name || 0,
    figures: COLUMNS[filter]!.map(({ field }) => formatNumber(row[field] ?? 0, { comma_split: true })),
  };
}
