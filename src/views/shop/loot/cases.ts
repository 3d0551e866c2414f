import { isRecord } from '../../../plugins/record';
import { equalsOne, trueLike } from '../../../ui/outcome';
import { type ItemRecord, itemReward, type Reward } from '../../../ui/rewards';
import type { CrateResult } from '../crates/crates';

interface Case {
  name: string;
  image?: string;
  count: number | string;
  up_cost?: number | string;
  is_upgradeable?: number | string;
  /** What requests call it. */
  crate?: { data?: { _id: string } };
  /** What it may hold, in words. */
  rewards?: string[];
}

export interface PastCase {
  name: string;
  img: string;
  level: number | string;
  is_upgradeable?: number | string;
  open_ts: string;
  rewards: ItemRecord[];
}

export interface CasesAnswer {
  /** A key with "_up" in it is a case of the second level. */
  chests?: Record<string, Case>;
  total_count?: number | string;
  time_to_next_day?: number | string;
  chest_history?: PastCase[];
}

/** One star for each level that it could have: those that it has are lit. */
export const starsOf = (level: unknown, upgradeable: unknown): { lit: boolean }[] => {
  const better = Number(level) > 1;
  return [{ lit: true }, ...(better || Number(upgradeable) > 0 ? [{ lit: better }] : [])];
};

/** Cases that can be opened; any other would be a row of broken controls. */
export const caseRows = ({ chests = {} }: CasesAnswer) =>
  Object.entries(chests).flatMap(([key, { crate, rewards = [], ...each }]) => {
    if (!each.image || !crate?.data || rewards.length === 0) return [];
    const upgraded = key.includes('_up');
    const upgradeable = equalsOne(each.is_upgradeable);
    return {
      ...each,
      id: crate.data._id,
      lvl: upgraded ? 2 : 1,
      levels: starsOf(upgraded ? 2 : 1, upgradeable),
      many: Number(each.count) > 1,
      upgradeable,
      can_upgrade: upgradeable && !upgraded,
      contents: rewards.join(', '),
    };
  });

interface OpenedAnswer {
  chest_name?: string;
  chest_level?: number | string;
  is_upgradeable?: number | string;
  card_back?: string;
  /** What came out, or the crate that it opened. */
  chest_result?: CrateResult & {
    rewards?: { data?: ItemRecord }[];
    /** It held a better case instead. */
    special_payout?: { data?: { name: string; img: string } };
    item_crate_payout?: boolean;
  };
}

interface UpgradedAnswer {
  result?: unknown;
  data?: { name: string; img: string; upgraded?: number | string; is_upgradeable?: number | string };
  cost?: number | string;
}

export type CaseAnswer = OpenedAnswer & UpgradedAnswer;

/** Some cases hold a whole crate, which has a card of its own. */
export const opensCrate = ({ chest_result }: CaseAnswer): boolean => chest_result?.item_crate_payout === true;

/** What came out of a case, or what became of it. Undefined for an answer that tells of neither. */
export function readCase({ data, result, cost, ...opened }: CaseAnswer) {
  if (data && trueLike(result)) {
    const levels = starsOf(data.upgraded, data.is_upgradeable);
    return { name: data.name, level: Number(data.upgraded) > 1 ? 2 : 1, levels, cost, picture: data.img };
  }
  const { chest_name, chest_level, chest_result, card_back } = opened;
  if (!chest_name || !chest_level || !isRecord(chest_result)) return undefined;
  const { rewards, special_payout } = chest_result as NonNullable<OpenedAnswer['chest_result']>;
  const found = {
    name: chest_name,
    level: chest_level,
    levels: starsOf(chest_level, opened.is_upgradeable),
  };
  if (Array.isArray(rewards) && rewards.length > 0 && rewards.every((card) => isRecord(card?.data)))
    return { ...found, cards: rewards.map(({ data: card }) => ({ ...itemReward(card!), card_back })) };
  const better = special_payout?.data;
  return better && { ...found, name: better.name, level: 2, levels: starsOf(2, 1), picture: better.img };
}

/** Cards of one name in one, with all that they bring. */
export function summed(records: ItemRecord[]): Reward[] {
  const sums = new Map<string, ItemRecord>();
  for (const record of records) {
    const quantity = Number(sums.get(record.name)?.quantity ?? 0) + Number(record.quantity ?? 1);
    sums.set(record.name, { ...record, quantity });
  }
  return [...sums.values()].map(itemReward);
}
