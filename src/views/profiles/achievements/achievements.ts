import { percentOf } from '../../../ui/numbers';

interface Achievement {
  src: string;
  name: string;
  earn?: unknown;
}

export interface AchievementsAnswer {
  filter?: { filters?: { title: string; type: string; current?: unknown }[] };
  data?: { name: string; count: number; total: number; a_data?: Achievement[] }[];
  feats?: Achievement[][];
  user_count?: number;
  total?: number;
}

/** What is won and what isn't yet, group by group; the feats come last. */
export function achievementPage({ data = [], feats = [], user_count = 0, total = 0 }: AchievementsAnswer) {
  return {
    groups: data.map(({ name, count, total, a_data }, idx) => ({ idx, name, count, total, data: a_data })),
    feats: feats.map((list) => ({ data: list })),
    user_count,
    total,
    percent: percentOf(user_count, total),
  };
}

export const achievementFilter = ({ filter }: AchievementsAnswer) =>
  (filter?.filters ?? []).map(({ title, type, current }) => ({
    name: title,
    key: type,
    ...(current ? { default: true } : {}),
  }));
