/*
 * Shows which friends count as called by the player and pays for the levels they have reached. The
 * list and the payout share the same choice of friends, the same table of tiers and the same key,
 * so a reward shown as collected is the one that the payout refuses. Payments are kept on the
 * player as a map from that key to the time of collecting.
 */
import type { Referrals } from '../../src/contract/squad';
import { text } from '../form';
import { addTo } from '../world/counts';
import { itemBy, pictureOf } from '../world/goods';
import type { Player } from '../world/player';
import { faceOf } from '../world/record';
import { answering } from './answering';
import type { PlayerAsk } from './area';

/** What a newcomer's level brings to whoever has called them. */
const TIERS = [
  { level: 5, item: '2' },
  { level: 15, item: '5' },
  { level: 40, item: '9' },
];

const REFERRED = 3;
/**
 * The first three allies count as referred; with fewer allies the list is simply shorter.
 */
const referredBy = ({ allies }: Player): Player[] => allies.slice(0, REFERRED);

/**
 * The tier is its index in TIERS, so friend 12 at level 15 gives "12/1". Reordering TIERS would
 * tie old payments to other rewards.
 */
const key = (friend: Player, tier: number): string => `${friend.id}/${tier}`;
/**
 * Game time is in seconds, while Date expects milliseconds.
 */
const date = (seconds: number): string => new Date(seconds * 1000).toLocaleDateString('en-US');

function referrals({ player, picture }: PlayerAsk): Referrals {
  return {
    referrals: referredBy(player).map((friend) => ({
      profile_pic: picture(faceOf(friend)),
      name: friend.name,
      level: friend.level,
      join_date: date(friend.joined),
      rewards: TIERS.map(({ level, item }, tier) => {
        // Holds the time of collecting, or undefined as long as the reward hasn't been taken.
        const collected = player.referralRewards.get(key(friend, tier));
        return {
          image: picture(pictureOf(itemBy(item))),
          name: itemBy(item).name,
          tier,
          referree: friend.id,
          has_collected: collected !== undefined,
          ...(collected && { collected_time: date(collected) }),
          can_collect: friend.level >= level,
        };
      }),
    })),
    rewards: {
      referrer: TIERS.map(({ level, item }) => ({
        chest: true,
        name: `${itemBy(item).name} (level ${level})`,
        image: picture(pictureOf(itemBy(item))),
      })),
      referree: [{ achievement: true, name: 'Called by a Friend' }],
    },
  };
}

export const referralActions = answering<PlayerAsk>()({
  load_referrals: referrals,

  collect_referral_reward(ask) {
    const { player, form, picture } = ask;
    const tier = Number(text(form.tier));
    const friend = referredBy(player).find(({ id }) => String(id) === text(form.referree));
    const reward = TIERS[tier];
    // The friend and the tier must exist before their levels are compared. A friend at level 14
    // doesn't yet bring the second reward, at 15 he does.
    if (!friend || !reward || friend.level < reward.level || player.referralRewards.has(key(friend, tier))) {
      return { ...referrals(ask), msg: 'There is nothing to collect.' };
    }
    const item = itemBy(reward.item);
    player.referralRewards.set(key(friend, tier), player.now());
    addTo(player.items, item.id);
    // The list is built after the payment is recorded, so it shows this reward as collected.
    return { ...referrals(ask), collect_response: { name: item.name, image: picture(pictureOf(item)) } };
  },
});
