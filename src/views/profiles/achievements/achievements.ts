import type { Achievements } from '../../../contract/profiles';
import { listOf } from '../../../plugins/given';
import { percentOf } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';

/** What is won and what isn't yet, group by group; the feats come last. */
export function achievementPage({ data, feats, user_count = 0, total = 0 }: Achievements) {
  return {
    groups: listOf(data).map(({ a_data, ...group }, idx) => ({ ...group, idx, data: a_data })),
    feats: listOf(feats).map((list) => ({ data: list })),
    user_count,
    total,
    percent: percentOf(Number(user_count), Number(total)),
  };
}

export const achievementFilter = ({ filter }: Achievements) =>
  listOf(filter?.filters).map(({ title, type, current }) => ({
    name: title,
    key: type,
    ...(trueLike(current) && { default: true }),
  }));
