import type { Waiting } from '../contract/earnings';
import { openCard } from '../ui/cards';

/** Many screens bring a reward that waits for the player, one at a time. False when none does. */
export function openWaitingReward({ campaign_rewards, rewards }: Waiting): boolean {
  if (campaign_rewards) openCard('campaign_reward_modal', campaign_rewards);
  else if (rewards) openCard('view_reward', rewards);
  return Boolean(campaign_rewards || rewards);
}
