import type { LobbyRecord } from '../lobby/lobby';
import type { Costs, Payouts } from '../match/records';
import type { ResultRecord } from '../result/result';

/** How the mode stands for the player: `load_battle_royale/`. */
export interface EntryAnswer {
  is_in_game?: boolean;
  /** The credential for the line to the match server. */
  sr?: string;
  cost_values?: Costs;
  xp_payouts?: Payouts | false;
  lobby_data?: LobbyRecord;
  /** A match that ended while the player was elsewhere. */
  payout_result?: ResultRecord & { show_modal?: boolean };
}
