import type { Flag } from '../../../contract/values';
import { trueLike } from '../../../ui/outcome';

/** How the player takes part. It alone decides which screen a mode shows, and what can be done there. */
export type Standing =
  /** Before the war: not enrolled, and enrolled. */
  | 'potential_participant'
  | 'pending_participant'
  /** During the war: looking on, fighting, and out for good. */
  | 'active_observer'
  | 'active_participant'
  | 'killed_participant';

export function standingOf({
  killed,
  is_active,
  is_in,
}: Partial<Record<'killed' | 'is_active' | 'is_in', Flag>>): Standing {
  if (killed === true) return 'killed_participant';
  if (trueLike(is_active)) return trueLike(is_in) ? 'active_participant' : 'active_observer';
  return trueLike(is_in) ? 'pending_participant' : 'potential_participant';
}
