import type { Package } from '../contract/earnings';
import type { StarterPack } from '../contract/shop';
import type { Maybe } from '../contract/values';
import { listOf, some } from '../plugins/given';
import { QorLanguage, type Token } from '../plugins/qor_language';
import { html, type Markup } from './markup';
import { type Count, figure, shown } from './numbers';
import { pictureAt } from './picture';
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
  /** `common`, `uncommon`, `rare`, `epic` or `legendary`. */
  rarity?: string;
}

/** Rewards side by side, on steel or on paper. */
export const rewardTiles = (rewards: Reward[]): Markup =>
  html('rewards_template', {
    rewards: rewards.map((reward) => ({ ...reward, has_strength: reward.attack !== undefined })),
  });

/** Items come with a whole address, or with the name of their picture. */
export const itemPicture = (image: string): string =>
  isWebAddress(image) ? image : pictureAt(`inventory/${image}`);

/** A thing. What the server calls its parts depends on who tells of it. */
export interface ItemRecord {
  name?: string;
  image?: string;
  img?: string;
  src?: string;
  image_path?: string;
  qty?: Count;
  quantity?: Count;
  attack?: Count;
  atk?: Count;
  att?: Count;
  defense?: Count;
  def?: Count;
  rarity?: string;
  /** Energy and the like: points, not so many things. */
  en?: unknown;
}

export function itemReward(item: ItemRecord): Reward {
  const image = item.image ?? item.src ?? item.img ?? item.image_path;
  const count = item.qty ?? item.quantity;
  const attack = item.attack ?? item.atk ?? item.att;
  const defense = item.defense ?? item.def;
  const fights = attack !== undefined || defense !== undefined;
  return {
    picture: image && itemPicture(image),
    name: item.name ?? '',
    amount: item.en ? shown(count) : (figure(count) ?? 0) > 1 ? `x${count}` : undefined,
    ...(fights && { attack: attack ?? 0, defense: defense ?? 0 }),
    rarity: item.rarity,
  };
}

type PointKind = Exclude<keyof Package | keyof StarterPack['payout_array'], 'items' | 'loot_cases'>;

/** In the order in which they are shown. */
const POINTS: Record<PointKind, { icon: string; title: Token }> = {
  stamina: { icon: 'icon-fist', title: 'header.stamina' },
  energy: { icon: 'icon-electric', title: 'header.energy' },
  cash: { icon: 'currency-cash', title: 'header.cash' },
  fp: { icon: 'currency-credit', title: 'global.credit_long' },
  hired: { icon: 'icon-three-friends', title: 'fight.captains' },
};

/** What can be counted, by its kind. */
type PointRecord = Partial<Record<PointKind, Maybe<{ value?: Count; image?: string }>>>;

/** All that a record has of them. A card may have some of them come first. */
export const pointRewards = (record: PointRecord, ...first: PointKind[]): Reward[] =>
  [...new Set([...first, ...(Object.keys(POINTS) as PointKind[])])].flatMap((kind) => {
    const { value, image } = some(record[kind]) ?? {};
    if (value === undefined) return [];
    const { icon, title } = POINTS[kind];
    const look = image ? { picture: image } : { icon };
    return { ...look, amount: `+${value}`, name: QorLanguage.fetch(title) };
  });

/** Keys are things too, but nobody fights with them. */
const withoutKeyStrength = (reward: Reward): Reward =>
  /key/i.test(reward.name) ? { ...reward, attack: undefined, defense: undefined } : reward;

/** Things, points and loot cases in one, each by its kind. */
export const packageRewards = ({ items, loot_cases, ...points }: Package): Reward[] => [
  ...listOf(items).map(({ object }) => withoutKeyStrength(itemReward(object))),
  ...pointRewards(points),
  ...listOf(loot_cases).slice(0, 1).map(itemReward),
];
