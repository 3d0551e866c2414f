import { plainText } from '../../../ui/markup';
import { itemPicture, type Reward } from '../../../ui/rewards';

interface CampaignReward {
  image: string;
  /** May hold markup. */
  name: string;
  qty?: number | string;
  show_qty?: boolean;
  is_inventory?: boolean;
  item_stats?: { atk?: number | string; def?: number | string };
  more_name?: string;
  more_attdef_desc?: string;
}

export interface Campaign {
  campaign_id: number | string;
  /** 0: all of it is collected at once. 1: the player takes one bundle. */
  c_type?: number | string;
  subtitle?: string;
  message?: string;
  can_collect?: { result?: boolean; message?: string };
  all_inventory?: boolean;
  has_multiple_rewards?: boolean;
  reward_bundles?: { reward_id: number | string; rewards: CampaignReward[] }[];
}

/** What can't be collected shows itself, but not what it is. `collected`: it is theirs now. */
export function campaignReward(reward: CampaignReward, open: boolean, collected = false): Reward {
  const { image, name, qty, show_qty, is_inventory, item_stats } = reward;
  const gained = collected && is_inventory;
  return {
    picture: itemPicture(image),
    name: open ? plainText(name) : '',
    amount: gained ? `+${qty ?? 1}` : show_qty ? `x${qty}` : undefined,
    ...(open && item_stats && { attack: item_stats.atk, defense: item_stats.def }),
  };
}

export const choosesOne = ({ c_type }: Campaign): boolean => Number(c_type) === 1;

/** Why nothing can be collected, in the server's words; `undefined` where it can. */
export function obstacle({ can_collect, subtitle }: Campaign, otherwise: string): string | undefined {
  if (can_collect?.result === true) return undefined;
  return can_collect ? can_collect.message || otherwise : (subtitle ?? '');
}
