import type { Checkpoint } from '../../../../contract/raids';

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
