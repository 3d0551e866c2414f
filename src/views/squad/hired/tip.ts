/*
 * Turns the server's counts into the list of gear that a squad carries in the given game.
 * `CARRIED` picks the kinds and their order, and `KINDS` tells under which keys the answer holds
 * their numbers and flags. A game without an entry gets an empty list.
 */
import type { SquadItems, SquadTip } from '../../../contract/squad';
import type { Words } from '../../../plugins/qor_language';

/**
 * The keys are written out because they don't follow from the kind: `max_armor`, but
 * `unused_armour`.
 */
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

export function tipPage(
  answer: Partial<Omit<SquadTip, 'stats'>> & { stats: Partial<SquadItems> },
  game: string,
  texts: Words<'invite'>,
) {
  const { stats } = answer;
  return {
    ...answer,
    other_game: game !== 'morvaine',
    kinds: (CARRIED[game] ?? []).flatMap((kind) => {
      const { count, max, unused, spare, need } = KINDS[kind];
      // A count of 0 stays in the list, since that kind may still be needed.
      if (stats[count] === undefined) return [];
      const name = texts[kind];
      // The flag's name leads to its text: `soldiers_needed` to `soldiers_needed_txt`. Spare items
      // win over this note.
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
