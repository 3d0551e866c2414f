import type { User } from '../../../app/models/user';
import { openWaitingReward } from '../../../app/waiting_reward';
import type { Home } from '../../../contract/shell';
import { some } from '../../../plugins/given';
import { openCard } from '../../../ui/cards';
import { trueLike } from '../../../ui/outcome';
import { everyDays, oncePerDay, promptLimit } from '../../../ui/prompt_limit';
import { findView } from '../../../ui/registered';
import { takesPayments } from '../../../ui/shortage';

interface Prompt {
  due(answer: Home, user: User): unknown;
  open(answer: Home): void;
  /** Comes on the first home screen after a start only. */
  on_start?: true;
  limit?: ReturnType<typeof promptLimit>;
}

/** What waits for a player who arrives at home. The first that is due opens, and no other. */
const prompts: Prompt[] = [
  {
    due: (answer) => some(answer.account_link_reward),
    open: (answer) => openCard('account_link_reward_modal', answer.account_link_reward),
  },
  {
    due: (answer) => some(answer.campaign_rewards) ?? some(answer.rewards),
    open: openWaitingReward,
  },
  {
    due: (answer) => trueLike(answer.show_deal) && takesPayments(),
    open: (answer) => openCard('discount_offer_points', answer),
  },
  {
    on_start: true,
    limit: promptLimit('player_warning_modal_shown_ts', oncePerDay),
    due: (_, user) => user.get('warning_message'),
    open: () => openCard('warning_modal'),
  },
  {
    on_start: true,
    limit: promptLimit('promo_sale_active_shown_ts', oncePerDay),
    due: (answer) => some(answer.promo_sale),
    open: ({ promo_sale }) => openCard('promo_sale', promo_sale),
  },
  {
    on_start: true,
    due: (answer) => some(answer.offline_achievements),
    open: (answer) => openCard('offline_achievement', answer.offline_achievements),
  },
  {
    on_start: true,
    limit: promptLimit('npp_invite_prompt_ts', everyDays(30)),
    due: (_, user) => (user.get('gen_friend') ?? 0) < (user.get('gen_max_friend') ?? 0),
    open: () => openCard('view_npp_invite', {}),
  },
  {
    on_start: true,
    limit: promptLimit('daily_reward_modal_shown_ts', oncePerDay),
    due: (answer) => some(answer.daily_rewards),
    open: ({ daily_rewards }) => findView('daily_rewards_view').render(daily_rewards!),
  },
];

/** One that was swept away before anybody could read it opens once more, whatever its limit. */
export function promptFor(answer: Home, user: User, starting: boolean): () => void {
  let chosen: Prompt | undefined;
  return () => {
    chosen ??= prompts.find(
      ({ on_start, limit, due }) => (!on_start || starting) && due(answer, user) && limit?.allows() !== false,
    );
    chosen?.open(answer);
    chosen?.limit?.remember();
  };
}
