import type { Prizes } from '../../../contract/raids';
import { listOf } from '../../../plugins/given';
import { type ItemRecord, itemPicture, itemReward } from '../../../ui/rewards';

const pictureOf = (thing: ItemRecord | string): string | undefined =>
  typeof thing === 'string' ? itemPicture(thing) : itemReward(thing).picture;

export const prizeLines = ({
  item_group,
  item_group_name: name,
  item_group_qty: qty = 1,
  other_rewards,
}: Prizes) => ({
  pictures: listOf(item_group).map(pictureOf),
  lines: [
    ...(name ? [`${qty}x ${name}`] : []),
    ...listOf(other_rewards).map((more) => `${more.qty}x ${more.name}`),
  ],
});
