import type { CrateList, MoreCrates, PastFind } from '../../../contract/loot';
import { itemReward, type Reward } from '../../../ui/rewards';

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
      { offer: 2, count: 1, crate: 2, picture: 'crate_src_2', store: undefined },
      { offer: 5, count: 3, crate: 2, picture: 'crate_src_2', store: undefined },
    ],
  },
  {
    tier: 1,
    offers: [
      { offer: 1, count: 1, crate: 1, picture: 'crate_src_1', store: undefined },
      { offer: 4, count: 3, crate: 1, picture: 'crate_src_1', store: undefined },
    ],
  },
] as const;

/** What has no price isn't for sale. */
export const crateShelves = (answer: CrateList) =>
  SHELVES.map(({ tier, offers }) => ({
    tier,
    offers: offers
      .map((each) => ({
        ...each,
        tier,
        cost: answer[`${each.offer}_cost`],
        picture: answer[each.picture],
        store: each.store && answer[each.store],
      }))
      .filter(({ cost }) => cost !== undefined),
  })).filter(({ offers }) => offers.length > 0);

/** Master crates, of which the best is said. */
export const isMaster = ({ crate_1_id }: Pick<MoreCrates, 'crate_1_id'>): boolean =>
  ['3', '6'].includes(String(crate_1_id));

/** The buttons of a card, as far as they are known. The phone's store takes the place of the second. */
export const moreCrates = (record: MoreCrates) =>
  [
    { offer: record.crate_1_id, cost: record.crate_1_cost, count: record.crate_1_qty },
    record.dpp_crate_id
      ? { store: record.dpp_crate_id }
      : { offer: record.crate_2_id, cost: record.crate_2_cost, count: record.crate_2_qty },
  ].filter((button) => !Object.values(button).includes(undefined));

const drawnPicture = (img: string): string | undefined =>
  new DOMParser().parseFromString(img, 'text/html').querySelector('img')?.src;

export const payoutReward = ({ title, img, ...found }: PastFind): Reward => ({
  ...itemReward({ ...found, src: found.src ?? (img && drawnPicture(img)) }),
  rarity: found.class,
  note: [found.rarity ?? title, found.sub_title].filter(Boolean).join(' · '),
});
