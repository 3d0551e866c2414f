import { isRecord } from '../../../plugins/record';
import { type ItemRecord, itemReward, type Reward } from '../../../ui/rewards';

type Price = number | string;

/** What came out of a crate. */
export interface Payout extends ItemRecord {
  /** The title of its rarity; `class` names it for styles. */
  rarity?: string;
  title?: string;
  class?: string;
  sub_title?: string;
  hide_arm?: boolean;
}

/** The ways to buy more of the same: one, or three at once, or one in the phone's store. */
interface MoreCrates {
  crate_1_id?: Price;
  crate_1_cost?: Price;
  crate_1_qty?: Price;
  crate_2_id?: Price;
  crate_2_cost?: Price;
  crate_2_qty?: Price;
  dpp_crate_id?: Price;
}

export interface PastCrate {
  crate_id: Price;
  crate_name: string;
  open_date: string;
  items: Payout[];
}

export interface CratesAnswer extends Record<string, unknown> {
  crate_history?: Record<string, PastCrate>;
}

export interface CrateResult extends MoreCrates {
  txn_result?: unknown;
  header_img?: string;
  crate_month?: string;
  crate_name?: string;
  payout?: Payout[];
  crate_history?: Record<string, PastCrate>;
}

export interface CrateInfo extends MoreCrates {
  crate_title: string;
  crate_image_src: string;
  tiers?: {
    class: string;
    title: string;
    sub_title: string;
    rarity_badge: string;
    items: (ItemRecord & { owned?: boolean; own_qty?: Price })[];
  }[];
}

/** The best first. `crate` is the one whose contents are told, and `store` names its product in the phone's store. */
const SHELVES = [
  {
    tier: 3,
    offers: [
      { offer: 3, count: 1, crate: 3, picture: 'crate_src_3', store: 'dpp_crate_3_1' },
      { offer: 6, count: 3, crate: 6, picture: 'crate_src_3_3', store: 'dpp_crate_3_3' },
    ],
  },
  {
    tier: 2,
    offers: [
      { offer: 2, count: 1, crate: 2, picture: 'crate_src_2', store: '' },
      { offer: 5, count: 3, crate: 2, picture: 'crate_src_2', store: '' },
    ],
  },
  {
    tier: 1,
    offers: [
      { offer: 1, count: 1, crate: 1, picture: 'crate_src_1', store: '' },
      { offer: 4, count: 3, crate: 1, picture: 'crate_src_1', store: '' },
    ],
  },
];

export const crateShelves = (answer: CratesAnswer) =>
  SHELVES.map(({ tier, offers }) => ({
    tier,
    offers: offers.map((each) => ({
      ...each,
      tier,
      cost: answer[`${each.offer}_cost`],
      picture: answer[each.picture],
      store: answer[each.store],
    })),
  }));

/** Master crates, of which the best is said. */
export const isMaster = ({ crate_1_id }: MoreCrates): boolean => ['3', '6'].includes(String(crate_1_id));

/** The buttons of a card. The phone's store takes the place of the second. */
export const moreCrates = (record: MoreCrates) =>
  [
    { offer: record.crate_1_id, cost: record.crate_1_cost, count: record.crate_1_qty },
    record.dpp_crate_id
      ? { store: record.dpp_crate_id }
      : { offer: record.crate_2_id, cost: record.crate_2_cost, count: record.crate_2_qty },
  ].filter(({ offer, store }) => offer || store);

export const payoutReward = (payout: Payout): Reward => ({
  ...itemReward(payout),
  rarity: payout.class,
  note: [payout.rarity ?? payout.title, payout.sub_title].filter(Boolean).join(' · '),
});

/** A purchase's result stands in the answer itself, or in its `response`. */
export const resultOf = (answer: CrateResult & { response?: CrateResult }): CrateResult =>
  isRecord(answer.response) ? answer.response : answer;
