import { beforeEach, expect, test, vi } from 'vitest';
import { User } from '../../../app/models/user';
import type { Reached } from '../../../contract/player';
import { openCard } from '../../../ui/cards';
import { pushAlerts } from './alerts';

vi.mock('../../../ui/cards', () => ({ openCard: vi.fn() }));
vi.mock('../../../ui/news', () => ({ tellNews: (open: () => unknown) => open() }));

const user = new User();
user.on('change:alert', () => pushAlerts(user));
const told = () => vi.mocked(openCard).mock.calls.map(([kind]) => kind);
const hear = (...alert: Reached[]) => user.set('alert', alert);

beforeEach(() => {
  vi.clearAllMocks();
});

test('what a player has reached is told in its order', () => {
  hear({ skl_pts: 5 }, { a_id: 3 }, { a_id: 4 });
  expect(told()).toEqual(['lvl_up', 'achievement', 'achievement']);
});

test('an answer that is merged twice is news once; the next level that brings the same is news again', () => {
  const alert: Reached[] = [{ skl_pts: 5 }];
  user.set('alert', alert);
  user.set('alert', alert);
  expect(told()).toEqual(['lvl_up']);
  hear({ skl_pts: 5 });
  expect(told()).toEqual(['lvl_up', 'lvl_up']);
});
