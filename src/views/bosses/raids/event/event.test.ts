import { expect, test } from 'vitest';
import { faceOf } from './event';

const totalizer = { kills: '3' };

test.each([
  [{}, undefined],
  [{ totalizer }, 'raid_totalizer_template'],
  [{ totalizer: { is_multi_goal: false } }, 'raid_totalizer_single_template'],
  // After the event only its reward counts.
  [{ totalizer, event_reward: { is_totalizer_prereq: '0' } }, undefined],
  [{ totalizer, event_reward: { is_totalizer_reward: 1 } }, 'raid_totalizer_template'],
  [{ event_reward: { is_totalizer_reward: 1, can_collect: 1 } }, 'raid_event_reward_template'],
  [{ event_reward: { is_totalizer_reward: 1, can_collect: '0' } }, undefined],
  [
    { totalizer, event_reward: { is_totalizer_prereq: 1, is_totalizer_reward: 1 } },
    'raid_event_reward_totalizer_prereq_template',
  ],
])('%j is drawn by %s', (answer, template) => {
  expect(faceOf(answer)).toBe(template);
});
