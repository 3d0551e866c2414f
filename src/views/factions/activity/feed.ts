import type { FactionDeed, NoDeeds } from '../../../contract/factions';

export const FILTERS = ['member', 'alliance', 'enemy', 'public'] as const;

export function deedRow(deed: FactionDeed | NoDeeds) {
  if (deed.empty) return deed;
  const about_faction = deed.type === 'faction_feed';
  const face = about_faction ? undefined : deed.u_img;
  return {
    ...deed,
    fid: about_faction ? deed.f_id : undefined,
    picture: face || deed.img,
    flag: face && deed.img,
    other_player: about_faction && deed.display_user,
  };
}

/** A list that holds nothing but the server's word that it is empty. */
export const saysEmpty = (entries: { msg?: string }[], words: string): boolean =>
  entries.length === 1 && entries[0]!.msg === words;
