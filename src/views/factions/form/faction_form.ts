import type { FactionForm } from '../../../contract/factions';
import { integer } from '../../../ui/numbers';

export interface Flag {
  num: string;
  src: string;
}

export const SWITCHES = ['recruit', 'privacy', 'auto_invite', 'war', 'civil_war'] as const;
export type Switch = (typeof SWITCHES)[number];

/** What the player has chosen, apart from what is typed or picked from a list. */
export interface Choices {
  division: 0 | 1;
  flag: string;
  on: Record<Switch, boolean>;
  changed: Set<Switch>;
}

/** The server has them by number; the newest comes first. */
export const newestFirst = (flags: FactionForm['owned_flags']): Flag[] => inOrder(flags).reverse();
export const inOrder = (flags: FactionForm['owned_flags'] = {}): Flag[] =>
  Object.entries(flags).map(([num, src]) => ({ num, src }));

export const forFounding = (flags: Flag[]): Choices => ({
  division: 0,
  flag: flags[0]?.num ?? '',
  on: { recruit: false, privacy: false, auto_invite: true, war: false, civil_war: false },
  changed: new Set(),
});

export const asItStands = (answer: FactionForm): Choices => ({
  division: integer(answer.division) === 1 ? 1 : 0,
  flag: String(answer.my_flag_num ?? ''),
  on: Object.fromEntries(SWITCHES.map((name) => [name, integer(answer[name]) === 1])) as Choices['on'],
  changed: new Set(),
});

interface Toggles {
  war: boolean;
  civil_war: boolean;
}

const SEATS = ['officer_1', 'officer_2', 'officer_3'];

/** The fields of `create_faction/`. Some changes have to be confirmed, and are sent only when they were made. */
export function formFields(
  { division, flag, on, changed }: Choices,
  typed: Record<string, string>,
  { editing, toggles }: { editing: boolean; toggles: Toggles },
): Record<string, string | number> {
  const warSwitches = (['war', 'civil_war'] as const).filter((name) => toggles[name] && changed.has(name));
  const { faction_name = '', faction_tag = '', public_message = '', internal_message = '' } = typed;
  return {
    name: faction_name,
    tag: faction_tag,
    division,
    icon_id: flag,
    ext_message: public_message,
    int_message: internal_message,
    recruiting: Number(on.recruit),
    ...(changed.has('privacy') && { privacy: Number(on.privacy) }),
    auto_invite: on.auto_invite ? 1 : 2,
    ...Object.fromEntries(
      warSwitches.flatMap((name) => [
        [name, Number(on[name])],
        [`${name}_confirm`, 'yes'],
      ]),
    ),
    ...(editing && {
      ...Object.fromEntries(SEATS.map((seat) => [`${seat}_id`, typed[seat] ?? '0'])),
      leader_id: typed.leader_id ?? '',
      leader_id_confirm: 'yes',
      ...(changed.has('privacy') && { privacy_confirm: 'yes' }),
    }),
  };
}
