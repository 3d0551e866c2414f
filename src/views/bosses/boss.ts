import type { AnyRecord } from '../../plugins/record';
import { isNumeric, percentOf } from '../../ui/numbers';

/** How an attack is made. */
export type AttackType = 'normal' | 'power';

/** Invites into a raid are for players of certain levels. */
export type Tier = 'low' | 'mid' | 'high';
export type InviteTiers = Record<Tier, { level: number | string; num: number | string }>;

/** One of those who fight in a battle. */
export interface Fighter {
  u_id: number | string;
  name: string;
  dam: number | string;
  heal?: number | string;
  num_att: number | string;
}

/** One battle with a boss, or one that could begin, as the server tells it. An answer may carry only what changed. */
export interface Boss {
  id: number | string;
  /** Who started it, and when: with the id they name one battle. */
  u_id: number | string;
  s_ts: number | string;
  type: 'single' | 'coop' | 'world' | 'squad' | 'raid';
  /** Where it stands for this player. */
  action?: string;
  is_owner?: unknown;
  owner?: string;
  name: string;
  lvl?: string;
  src?: string;
  src_lg?: string;
  dsrc_lg?: string;
  att?: number;
  def?: number;
  health?: { hp: number; max: number; rate: number };
  /** Seconds: until the battle ends, and until a world boss can be hit again. */
  timer?: { time: number; next_time?: number };
  ts?: string;
  next_ts?: string;
  stamina?: {
    normal: number;
    power: number;
    last_normal?: number | string | false;
    last_power?: number | string | false;
  };
  power?: { name?: string; image?: string };
  /** What a heal of a raid's party may cost. */
  energy?: { min_heal_value: number; max_heal_value: number; last_heal?: number | false };
  raid_object?: {
    _id: string;
    boss_id: number | string;
    user_id: number | string;
    start_ts: number | string;
    /** The party's health. */
    defense: number;
    max_defense: number;
    dead?: number | boolean;
    owner_alias?: string;
    num_helpers?: number;
    /** By the network that a player signed in with. */
    info_tiers?: { facebook: InviteTiers; tessaroplay: InviteTiers };
    /** How many of each are there. */
    tier?: Record<Tier, number | string>;
    /** What lets them in. */
    invites?: Record<Tier, string>;
  } | null;
  /** A style of its own, with the words and pictures that go with it. */
  theme?: string;
  theme_lang?: Record<string, string>;
  /** What the player has put in and got out. */
  contrib?: AnyRecord;
  ttd?: string;
  hlp_req?: { percent: number; complete: boolean } | false;
  help?: Record<string, string | null>;
  l_board?: Fighter[];
  l_board_imgs?: Record<string, string>;
  /** What a battle's helpers may deal. */
  hlp_dmg?: Record<`${'current' | 'min' | 'max'}_helper_dmg`, number | string>;
  link?: string;
  pub?: boolean;
  /** In a raid, how far the player is towards its better rewards. */
  reward_chance?: unknown;
  min_actions_percent_progress?: number | string;
  unlocked?: boolean;
  locked?: false | (AnyRecord | string)[];
  [field: string]: unknown;
}

export const isRaid = ({ type }: Boss): boolean => type === 'raid';

/** Whoever fights in a raid shares one health. Without it, the raid is lost. */
export const partyFell = ({ raid_object: raid }: Boss): boolean =>
  Boolean(raid) && Number(raid!.defense) <= 0 && Number(raid!.dead ?? 0) !== 1;

/** The part of a request's path that names a battle. */
export const battleSegments = ({
  id,
  u_id,
  s_ts,
}: Boss): [string | number, string | number, string | number] => [id, u_id, s_ts];

export interface Health {
  text: string;
  percent: number;
}

/** With commas between the thousands. Some amounts come as words, and stay so. */
export const grouped = (amount: unknown): unknown =>
  isNumeric(amount) ? Number(amount).toLocaleString('en-US') : amount;

const points = (amount: number) => grouped(Math.round(amount));

export const bossHealth = ({ health }: Boss): Health | undefined =>
  health && { text: `${points(health.hp)} / ${points(health.max)}`, percent: health.rate };

export const partyHealth = ({ raid_object: raid }: Boss): Health | undefined =>
  raid
    ? {
        text: `${points(raid.defense)} / ${points(raid.max_defense)}`,
        percent: percentOf(raid.defense, raid.max_defense),
      }
    : undefined;
