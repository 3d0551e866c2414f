import { renderSocialLink } from '../../../app/controller/links';
import { formatLink, linkedText } from '../../../app/game_links/link_markup';
import { html, type Markup } from '../../../ui/markup';

export interface BoardEntry {
  u_id?: number | string;
  alias?: string;
  msg: string;
  ts: number | string;
  sticky?: unknown;
  /** Its presence tells that one of these is the way that the entry leads. */
  link?: unknown;
  data?: Record<string, unknown>;
  stub?: string;
  b_id?: number | string;
  uid?: number | string;
}

export interface BoardAnswer {
  social?: BoardEntry[];
  user_images?: Record<string, string>;
}

/** What an entry says. Its link is the game's own; players' words may hold one too. */
export function wordsOf({ u_id, msg, ts, data, stub, b_id, uid, ...entry }: BoardEntry): Markup {
  if (!('link' in entry)) return linkedText(msg, { by: u_id });
  if (data) return renderSocialLink(data);
  if (stub !== undefined) return html('faction_board_stub_link', { stub, msg });
  return formatLink({ name: msg, path: `boss/view/${uid}/${b_id}/${ts}` }, { by: u_id });
}

/** A new entry stands below those that are pinned to the top. */
export function withPost(entries: BoardEntry[], post: BoardEntry): BoardEntry[] {
  const place = entries.map(({ sticky }) => Boolean(sticky)).lastIndexOf(true) + 1;
  return [...entries.slice(0, place), post, ...entries.slice(place)];
}
