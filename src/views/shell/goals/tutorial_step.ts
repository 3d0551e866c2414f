import type { User } from '../../../app/models/user';
import { GLOW } from '../../../app/tutorial/highlight';
import { pointOut } from '../../../app/tutorial/point_out';
import { byId } from '../../../ui/dom';

/** The tutorial has led the player here by the header's icon; from now on the daily reward glows instead. */
export function pointAtDailyReward(player: User): void {
  const { args } = player.getFTUEPostRenderObject() || {};
  if (args?.length === 3 && byId('daily_reward_goal')) {
    const [, glow, options] = args as [unknown, string, { funnel_event?: string }];
    delete options.funnel_event;
    player.logFTUEStage('home_menu_goals');
    byId('daily_reward_icon')?.classList.remove(glow);
    args.splice(0, 2, GLOW);
  }
  pointOut('#daily_reward_goal');
}
