import type { Words } from '../../../plugins/qor_language';
import type { Count } from '../../../ui/numbers';

const KINDS = {
  weapons: {
    count: 'weapon_count',
    max: 'max_weapons',
    unused: 'unused_weapons',
    spare: 'has_unused_weapons',
    need: 'weapons_needed',
  },
  armor: {
    count: 'armor_count',
    max: 'max_armor',
    unused: 'unused_armour',
    spare: 'has_unused_armours',
    need: 'armour_needed',
  },
  vehicles: {
    count: 'vehicle_count',
    max: 'max_vehicles',
    unused: 'unused_vehicles',
    spare: 'has_unused_vehicles',
    need: 'vehicles_needed',
  },
  soldiers: {
    count: 'soldier_count',
    max: 'max_soldiers',
    unused: 'unused_soldiers',
    spare: 'has_unused_soldiers',
    need: 'soldiers_needed',
  },
} as const;
type Kind = keyof typeof KINDS;

/** What squads carry differs between the games of the family. */
const CARRIED: Record<string, Kind[]> = {
  quorra: ['weapons', 'vehicles', 'soldiers'],
  ostrel: ['armor', 'weapons', 'vehicles'],
  brannik: ['weapons', 'soldiers'],
};

/** Besides these, a flag and a text for each kind of things. */
export interface TipAnswer extends Record<string, unknown> {
  hired_count?: Count;
  hired_max?: Count;
  hired_percent?: Count;
  can_hire?: boolean;
  /** The request that hires two. */
  target?: string;
  friend_count?: Count;
  friend_max?: Count;
  recruited_percent?: Count;
  can_recruit?: boolean;
  total_generals?: Count;
  max_generals?: Count;
  full_generals?: boolean;
  stats?: Record<string, Count>;
}

export function tipPage(answer: TipAnswer, game: string, texts: Words<'invite'>) {
  const { stats = {} } = answer;
  return {
    ...answer,
    other_game: game !== 'morvaine',
    kinds: (CARRIED[game] ?? []).flatMap((kind) => {
      const { count, max, unused, spare, need } = KINDS[kind];
      if (stats[count] === undefined) return [];
      const name = texts[kind];
      const needed = answer[need] ? answer[`${need}_txt`] : undefined;
      return {
        name,
        count: stats[count],
        max: stats[max],
        note: answer[spare] ? `${stats[unused]} ${texts.unused} ${name}!` : needed,
      };
    }),
  };
}
