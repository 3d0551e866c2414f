import type { OtherProfile } from '../../../contract/profiles';
import { striped } from '../own/profile_page';

const CONNECTIONS = {
  member: 'bg-faction-member',
  enemy: 'bg-faction-enemy',
  ally: 'bg-faction-ally',
};

/** Another player's profile, as its template shows it. */
export function profileModalPage(profile: OtherProfile) {
  const { hide_action, faction_civil_war, faction_connection, attack_action, defend_action } = profile;
  const can = (state: string) => attack_action.action.some((action) => action.state === state);
  return {
    ...profile,
    combat: !hide_action && {
      attack: can('attack'),
      punch: can('punch'),
      bounty: can('bounty'),
      defend: defend_action.action.length > 0,
      open: !faction_civil_war,
    },
    squad: Boolean(hide_action || faction_civil_war),
    stat: striped(profile.stat),
    items: profile.arm.flatMap(({ i_data }) => i_data),
    contracts: profile.contracts.data.map((slot) => ({ ...slot, name: slot.name || slot.desc })),
    faction_connection_style: faction_connection && CONNECTIONS[faction_connection],
  };
}
