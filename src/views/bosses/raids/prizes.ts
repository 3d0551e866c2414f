import { type ItemRecord, itemPicture, itemReward } from '../../../ui/rewards';

/** What a place or a goal brings: a group of things that belong together, and more by the piece. */
export interface Prizes {
  item_group_name?: string;
  /** Things, or the names of their pictures. */
  item_group?: Record<string, ItemRecord | string> | (ItemRecord | string)[];
  item_group_qty?: number | string;
  other_rewards?: { qty: number | string; name: string }[];
}

const pictureOf = (thing: ItemRecord | string): string | undefined =>
  typeof thing === 'string' ? itemPicture(thing) : itemReward(thing).picture;

export const prizeLines = ({
  item_group,
  item_group_name: name,
  item_group_qty: qty = 1,
  other_rewards = [],
}: Prizes) => ({
  pictures: Object.values(item_group ?? {}).map(pictureOf),
  lines: [...(name ? [`${qty}x ${name}`] : []), ...other_rewards.map((more) => `${more.qty}x ${more.name}`)],
});
