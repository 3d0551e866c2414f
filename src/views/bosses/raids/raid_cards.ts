import { raid_totalizer_reward_collect } from './event/event';
import {
  raid_games_collected_rewards_modal,
  raid_games_switch_teams_modal,
  render_raid_help_modal,
} from './games/games_cards';
import { key_turn } from './keys/key_turn_in';
import { raid_boss } from './keys/raid_boss';
import { raid_leaderboard_collect, raid_leaderboard_reward_info } from './leaderboard/leaderboard_cards';
import { raid_pass_modal } from './pass/raid_pass_modal';
import { render_raid_intro_modal } from './raid_intro';
import { render_raid_shop } from './shop/raid_shop';

/** Inline cards of the raid event. */
export const raidCards = {
  key_turn,
  raid_boss,
  raid_games_collected_rewards_modal,
  raid_games_switch_teams_modal,
  raid_leaderboard_collect,
  raid_leaderboard_reward_info,
  raid_pass_modal,
  raid_totalizer_reward_collect,
  render_raid_help_modal,
  render_raid_intro_modal,
  render_raid_shop,
};
