/*
 * Answers the lottery page with the world's jackpot and the time left; the ticket count is fixed
 * at zero.
 */
import { eventState, jackpot } from '../world/events';
import type { Actions, PlayerAsk } from './area';

export const shopActions: Actions<PlayerAsk> = {
  load_lottery_data: ({ world }) => ({
    lottery_data: { current_jackpot: jackpot(world), ticket_count: 0 },
    estimated_next_draw_in: eventState(world, 'lotteryDraw').left,
    valid_level_requirement: true,
  }),
};
