import { renderSocialLink } from '../../../app/controller/links';
import { formatLink, linkedText } from '../../../app/game_links/link_markup';
import type { BoardEntry } from '../../../contract/factions';
import { html, type Markup } from '../../../ui/markup';
import { trueLike } from '../../../ui/outcome';

/** What an entry says. Its link is the game's own; players' words may hold one too. */
export function wordsOf({ u_id, msg, ts, link, data, stub, b_id, uid }: BoardEntry): Markup {
  if (link === undefined) return linkedText(msg, { by: u_id });
  if (data) return renderSocialLink(data);
  if (stub !== undefined) return html('faction_board_stub_link', { stub, msg });
  return formatLink({ name: msg, path: `boss/view/${uid}/${b_id}/${ts}` }, { by: u_id });
}

/** A new entry stands below those that are pinned to the top. */
export function withPost(entries: BoardEntry[], post: BoardEntry): BoardEntry[] {
  const place = entries.map(({ sticky }) => trueLike(sticky)).lastIndexOf(true) + 1;
  return [...entries.slice(0, place), post, ...entries.slice(place)];
}
