import { raidBounties } from '../raids/bounties/bounties';
import { raidStanding } from '../raids/event/event';
import { raidGames } from '../raids/games/games_section';
import { keyTurnIn } from '../raids/keys/key_turn_in';
import { raidLeaderboard, raidMedals, raidStats } from '../raids/leaderboard/leaderboard_sections';
import { raidShopBanner } from '../raids/shop/raid_shop';
import type { BossSection } from './section';

/** What may stand above the bosses, in its order. */
export const bossSections: BossSection[] = [
  raidBounties,
  raidGames,
  raidStats,
  raidLeaderboard,
  raidStanding,
  raidMedals,
  raidShopBanner,
  keyTurnIn,
];
