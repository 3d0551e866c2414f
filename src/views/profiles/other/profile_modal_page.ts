import type { OtherProfile } from '../../../contract/profiles';
import { listOf, some } from '../../../plugins/given';
import { striped } from '../own/profile_page';

const CONNECTIONS: Record<string, string> = {
  member: 'bg-faction-member',
  enemy: 'bg-faction-enemy',
  ally: 'bg-faction-ally',
};

/** Another player's profile, as its template shows it. Without an id there is nobody to show. */
export function profileModalPage(profile: Partial<OtherProfile>) {
  const { hide_action, faction_civil_war, faction_connection, contracts } = profile;
  const attacks = listOf(some(profile.attack_action)?.action);
  const defenses = listOf(some(profile.defend_action)?.action);
  const can = (state: string) => attacks.some((action) => action.state === state);
  return {
    ...profile,
    known: profile.u_id !== undefined,
    combat: !hide_action && {
      attack: can('attack'),
      punch: can('punch'),
      bounty: can('bounty'),
      defend: defenses.length > 0,
      open: !faction_civil_war,
    },
    squad: Boolean(hide_action || faction_civil_war),
    stat: striped(listOf(profile.stat)),
    ach: listOf(profile.ach),
    items: listOf(profile.arm).flatMap(({ i_data }) => listOf(i_data)),
    contracts: listOf(contracts?.data).map((slot) => ({ ...slot, name: slot.name || slot.desc })),
    faction_connection_style: faction_connection && CONNECTIONS[faction_connection],
  };
}
