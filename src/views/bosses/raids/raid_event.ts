import type { RaidBounties } from './bounties/bounties';
import type { EventStanding } from './event/event';
import type { RaidGames } from './games/raid_games';
import type { KeyTurnIn } from './keys/key_turn_in';
import type { RaidLeaderboard, RaidMedals } from './leaderboard/standings';
import type { RaidShop } from './shop/raid_shop';

/** What a list of raids says of the event around them. */
export interface RaidEvent extends EventStanding, KeyTurnIn {
  raid_bounty?: RaidBounties;
  raid_games?: RaidGames;
  leaderboard?: RaidLeaderboard;
  raid_ach_collect?: RaidMedals;
  raid_shop?: RaidShop;
}
