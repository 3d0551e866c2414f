import { type AnyRecord, isRecord } from '../../../plugins/record';
import { striped } from '../own/profile_page';

const CONNECTIONS: Record<string, string> = {
  member: 'bg-faction-member',
  enemy: 'bg-faction-enemy',
  ally: 'bg-faction-ally',
};

const states = (offer: unknown): string[] => {
  const actions = isRecord(offer) && Array.isArray(offer.action) ? offer.action : [];
  return actions.map((action) => String(action?.state));
};

/** Another player's profile, as its template shows it. */
export function profileModalPage(profile: AnyRecord): AnyRecord {
  const { stat, hide_action, faction_civil_war, faction_connection, arm, defend_action } = profile;
  const attacks = states(profile.attack_action);
  const defends = states(defend_action);
  const can = (state: string) => attacks.includes(state) || defends.includes(state);
  const fights = !hide_action;
  return {
    ...profile,
    combat: fights && {
      attack: can('attack'),
      punch: can('punch'),
      bounty: can('bounty'),
      defend: defends.length > 0,
      open: !faction_civil_war,
    },
    squad: Boolean(hide_action || faction_civil_war),
    stat: Array.isArray(stat) ? striped(stat) : [],
    items: Array.isArray(arm) ? arm.flatMap(({ i_data = [] }) => i_data) : [],
    contracts: profile.contracts?.data?.map((slot: AnyRecord) => ({ ...slot, name: slot.name || slot.desc })),
    faction_connection_style: CONNECTIONS[faction_connection] ?? '',
  };
}
