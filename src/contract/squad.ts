import type { Count, MarkupText, PlainText } from './values';

interface ReferralReward {
  image: string;
  name: PlainText;
  tier: Count;
  /** The player who has earned it. */
  referree: Count;
  can_collect: boolean;
  has_collected: boolean;
  /** The day when it was. */
  collected_time?: PlainText;
}

/** An achievement has no picture. */
export type PromisedReward =
  { achievement: true; name: PlainText } | { chest: true; name: PlainText; image: string };

/** Those who came by the player's link, and what they have earned for the player. */
export interface Referrals {
  referrals: {
    profile_pic: string;
    name: PlainText;
    level: Count;
    join_date: PlainText;
    rewards: ReferralReward[];
  }[];
  /** What whoever calls a friend gets for it, and what the friend gets. */
  rewards: { referrer: PromisedReward[]; referree: PromisedReward[] };
}

interface ReferralActions {
  load_referrals: { answer: Referrals };
  collect_referral_reward: {
    form: { type: ''; tier: Count; referree: Count };
    /** Without `collect_response`, there is nothing to collect. */
    answer: Referrals & { collect_response?: { name: PlainText; image: string }; msg?: MarkupText };
  };
}

export interface SquadActions extends ReferralActions {}
