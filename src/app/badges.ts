import type { AnswerTo } from '../contract';
import { framework } from '../plugins/framework';

/** The badges of the frame follow the counts in an answer. */
export function updateBadges(answer: Partial<AnswerTo<'get_polled_data'>>): void {
  const badges = framework.fetchObject('badges');
  if (badges) badges.updatePolledData(answer);
}
