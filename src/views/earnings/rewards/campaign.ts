import type { Campaign, CampaignReward } from '../../../contract/earnings';
import { plainText } from '../../../ui/markup';
import { trueLike } from '../../../ui/outcome';
import { itemPicture, type Reward } from '../../../ui/rewards';

/** What can't be collected shows itself, but not what it is. `collected`: it is theirs now. */
export function campaignReward(reward: CampaignReward, open: boolean, collected = false): Reward {
  const { image, name, qty, show_qty, is_inventory, item_stats } = reward;
  const gained = collected && is_inventory;
  return {
    picture: itemPicture(image),
    name: open ? plainText(name) : '',
    amount: gained ? `+${qty ?? 1}` : show_qty && qty !== undefined ? `x${qty}` : undefined,
    ...(open && item_stats && { attack: item_stats.atk, defense: item_stats.def }),
  };
}

export const choosesOne = ({ c_type }: Campaign): boolean => Number(c_type) === 1;

/** Why nothing can be collected, in the server's words; `undefined` where it can. */
export function obstacle(
  { can_collect, subtitle }: Pick<Campaign, 'can_collect' | 'subtitle'>,
  otherwise: string,
): string | undefined {
  if (trueLike(can_collect?.result)) return undefined;
  return can_collect ? can_collect.message || otherwise : (subtitle ?? '');
}
