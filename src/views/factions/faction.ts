import type { FactionProfile } from '../../contract/factions';
import type { Count } from '../../contract/values';
import { QorLanguage } from '../../plugins/qor_language';
import { integer } from '../../ui/numbers';
import { trueLike } from '../../ui/outcome';

/** What every page of a faction knows of it. A back step returns to the page with this record. */
export interface Faction {
  id: string;
  name: string;
  /** With its tag. */
  title: string;
  flag?: string;
  /** It is the player's own. */
  is_member: boolean;
  is_recruiting: boolean;
  /** Which tab of its front door is open. */
  tab?: FactionTab;
}

export const FACTION_TABS = ['faction_info', 'faction_war_status', 'faction_awards'] as const;
export type FactionTab = (typeof FACTION_TABS)[number];

export const recruits = (recruiting?: Count): boolean => integer(recruiting) === 1;

export const readFaction = ({ f_id, tag, name, flag, ...answer }: FactionProfile): Faction => ({
  id: String(f_id),
  name: name ?? '',
  title: [tag, name].filter(Boolean).join(' - ') || QorLanguage.fetch('faction.faction'),
  flag,
  is_member: trueLike(answer.is_in_faction),
  is_recruiting: recruits(answer.recruiting),
});
