import { framework } from '../plugins/framework';
import { html, type Markup } from './markup';
import { isWebAddress } from './web_address';

/** Something that a player gets. Each shape that the server sends it in is turned into this one. */
export interface Reward {
  /** The address of its picture, or the class of an icon: `currency-credit`. */
  picture?: string;
  icon?: string;
  /** "x3", "+250". */
  amount?: string;
  name: string;
  note?: string;
  attack?: number | string;
  defense?: number | string;
}

/** Rewards side by side, on steel or on paper. */
export const rewardTiles = (rewards: Reward[]): Markup =>
  html('rewards_template', {
    rewards: rewards.map((reward) => ({ ...reward, has_strength: reward.attack !== undefined })),
  });

/** Items come with a whole address, or with the name of their picture. */
export const itemPicture = (image: string): string =>
  isWebAddress(image) ? image : `${framework.config('framework.cdn_url')}inventory/${image}`;

export interface ItemRecord {
  image: string;
  name: string;
  qty?: number | string;
  attack?: number | string;
  defense?: number | string;
}

export const itemReward = ({ image, name, qty, attack, defense }: ItemRecord): Reward => ({
  picture: itemPicture(image),
  name,
  amount: Number(qty) > 1 ? `x${qty}` : undefined,
  attack,
  defense,
});
