export interface Checkpoint {
  /** How many actions it takes. */
  req: number;
  percent_complete: number;
  is_complete: boolean;
}

export interface Team {
  /** From 0: each has a colour of its own. */
  id: number;
  name: string;
  rank: number;
  actions: number;
  /** False when it's full. */
  is_joinable?: unknown;
  is_users_team?: unknown;
  is_switching_team?: unknown;
  checkpoints?: Checkpoint[];
}

/** Teams of players who compete in raids. */
export interface RaidGames {
  /** Players still choose their teams. */
  is_prereg?: unknown;
  is_main_event?: unknown;
  max_switches?: number;
  team_data?: Team[];
  user_data?: {
    team_id?: number | string;
    has_joined_team?: unknown;
    can_switch_team?: unknown;
    team_switches_left?: number;
    /** Markup. */
    team_assigned_desc?: string;
    team_checkpoints_completed?: number;
    num_checkpoints?: number;
    rewards_collected_count?: number;
    has_rewards_to_collect?: unknown;
  };
}

const ROOM = 6;
const AHEAD = 3;

/** As many checkpoints as fit beside each other. Of those ahead, the last only shows that the way goes on. */
export function checkpointWindow(all: Checkpoint[]): (Checkpoint & { marked: boolean })[] {
  const shown: (Checkpoint & { marked: boolean })[] = [];
  let ahead = 0;
  for (const [index, checkpoint] of all.entries()) {
    shown.push({ ...checkpoint, marked: true });
    if (checkpoint.is_complete === false) ahead += 1;
    if (shown.length < ROOM) continue;
    if (ahead >= AHEAD) {
      shown[ROOM - 1]!.marked = false;
      break;
    }
    if (index < all.length - 1) shown.shift();
  }
  return shown;
}
