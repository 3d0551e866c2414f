export const FILTERS = ['member', 'alliance', 'enemy', 'public'] as const;

export interface FeedEntry {
  /** `faction_feed`: about a faction as a whole. */
  type?: string;
  /** Nothing has happened: the entry only says so. */
  empty?: unknown;
  msg?: string;
  img?: string;
  u_img?: string;
  u_id?: number | string;
  name?: string;
  f_id?: number | string;
  raw_msg?: string;
  display_faction?: unknown;
  connected_faction_id?: number | string;
  connected_faction_name?: string;
  display_user?: unknown;
  connected_user_id?: number | string;
  connected_user_name?: string;
  msg_append?: string;
  ts?: string;
}

export interface FeedAnswer {
  /** The faction shows it to members alone. */
  locked?: unknown;
  feed?: FeedEntry[];
}

export function feedRow(entry: FeedEntry) {
  const about_faction = entry.type === 'faction_feed';
  return {
    ...entry,
    fid: about_faction ? entry.f_id : undefined,
    picture: about_faction ? entry.img : entry.u_img || entry.img,
    other_player: about_faction && entry.display_user,
  };
}

/** A list that holds nothing but the server's word that it is empty. */
export const saysEmpty = (entries: { msg?: string }[] | undefined, words: string): boolean =>
  entries?.length === 1 && entries[0]!.msg === words;
