import type { Prizes } from '../../../contract/raids';
import { type ItemRecord, itemPicture, itemReward } from '../../../ui/rewards';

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
