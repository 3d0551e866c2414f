import type { Answer } from '../framework/types';
import { framework } from '../plugins/framework';

/** The badges of the frame follow the counts in an answer. */
export function updateBadges(answer: Answer): void {
  const badges = framework.fetchObject('badges');
  if (badges) badges.updatePolledData(answer);
}
