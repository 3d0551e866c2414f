import { expect, test, vi } from 'vitest';
import { adoptFramework } from '../../../plugins/framework';
import { memberRows, readBlocked, rightsOf } from './members';

const members = [
  { u_id: 1, name: 'Ada', is_owner: true, is_officer: false },
  { u_id: 2, name: 'Bricks', is_owner: false, is_officer: true },
  { u_id: 3, name: 'Cormac', is_owner: false, is_officer: false },
];

test.each([
  ['1', 'owner', [false, true, true]],
  ['2', 'officer', [false, false, true]],
  ['3', 'none', [false, false, false]],
  ['9', 'none', [false, false, false]],
] as const)('player %s is %s, and may act on %j', (id, rights, may_edit) => {
  expect(rightsOf(members, id)).toBe(rights);
  expect(memberRows(members, rights).map((member) => member.may_edit)).toEqual(may_edit);
});

test('a list of blocked players that cannot be read is empty', () => {
  adoptFramework({ err: vi.fn() } as never);
  expect(readBlocked('[{"u_id":1,"name":"Ada"}]')).toEqual([{ u_id: 1, name: 'Ada' }]);
  for (const text of ['', 'null', '{"a":1}', '<b>']) expect(readBlocked(text)).toEqual([]);
});
