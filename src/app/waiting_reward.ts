import type { Waiting } from '../contract/earnings';
import { some } from '../plugins/given';
import { openCard } from '../ui/cards';

/** Many screens bring a reward that waits for the player, one at a time. False when none does. */
export function openWaitingReward(answer: Waiting): boolean {
  const campaign_rewards = some(answer.campaign_rewards);
  const rewards = some(answer.rewards);
  if (campaign_rewards) openCard('campaign_reward_modal', campaign_rewards);
  else if (rewards) openCard('view_reward', rewards);
  return Boolean(campaign_rewards || rewards);
}
