import type { Words } from '../../../plugins/qor_language';
import type { AnyRecord } from '../../../plugins/record';
import { integer } from '../../../ui/numbers';

/** Somebody of the squad who helps for a while, or a free place for one. */
export interface ContractSlot {
  r_id: string | number;
  src?: string;
  title?: string;
  desc?: string;
  timer?: boolean;
  time?: number | string;
  disabled?: boolean;
  toggle?: boolean;
  pos: number | string;
}

export interface ProfileAnswer {
  profile?: AnyRecord & { contracts?: { data: ContractSlot[] } };
  /** The player comes from a game of the same family. Each of the three counts by being there. */
  sister_app?: unknown;
  day_played_badge?: unknown;
  sister_can_collect?: unknown;
}

/** The badge on the button that leads to the skills. */
export const skillBadge = (points: unknown): string => {
  const count = integer(points) ?? 0;
  return count >= 99 ? '99+' : String(count);
};

const VITALS = ['en', 'st', 'hp', 'att', 'def', 'squad'] as const;

/** Rows in pairs: two with a stripe, two without. */
export const striped = <Row extends object>(rows: Row[]) =>
  rows.map((row, index) => ({ ...row, stripe: Math.floor(index / 2) % 2 === 0 }));

export const contractCards = (slots: ContractSlot[]) =>
  slots.map((slot) => ({
    ...slot,
    seconds: slot.timer && (integer(slot.time) ?? 0),
    status: slot.disabled ? 'disabled' : 'enabled',
    look: !slot.timer ? '' : slot.disabled ? 'contract-off' : 'contract-on',
  }));

/** The player's own page, from their record and from what was asked for it. */
export function profilePage(player: AnyRecord, answer: ProfileAnswer, texts: Words<'profile'>) {
  const profile: NonNullable<ProfileAnswer['profile']> = answer.profile ?? {};
  const { desc, acct_age, cnt, faction, stat, contracts, hon_hit_range } = profile;
  return {
    ...player,
    bank: Number(player.bank ?? 0).toLocaleString('en-US'),
    desc: desc ?? player.desc,
    acct_age: acct_age ?? player.acct_age,
    tag: faction?.tag ?? player.faction,
    in_faction: Boolean(faction),
    skill_points: (integer(player.skl) ?? 0) > 0 && skillBadge(player.skl),
    vitals: VITALS.map((name) => ({
      name: texts[name],
      copy: texts[`${name}_copy`],
      id: name === 'squad' ? 'profile_clan_count' : `profile_${name}`,
      value: name === 'squad' ? (cnt ?? player.squad) : player[name],
    })),
    stats: Array.isArray(stat) && { range: hon_hit_range, rows: striped(stat) },
    contracts: contracts && {
      slots: contractCards(contracts.data ?? []),
      filled: (contracts.data ?? []).filter(({ timer }) => timer).length,
      count: contracts.data?.length ?? 0,
    },
    sister_app: 'sister_app' in answer,
    day_played_badge: 'day_played_badge' in answer,
    sister_can_collect: 'sister_can_collect' in answer,
  };
}
