import { renderSocialLink } from '../../../app/controller/links';
import { formatLink } from '../../../app/game_links/link_markup';
import type { Letter, LetterKind } from '../../../contract/chat';
import { isRecord } from '../../../plugins/record';
import { escapeText, html, Markup, textOf } from '../../../ui/markup';

/** A message may be kept on this device until it has an answer. */
export type Listed = Letter & { is_local?: boolean };

/** The messages that were read, by their digest. */
export type Seen = Record<string, true>;

interface Reading {
  kind: LetterKind;
  /** Who reads. */
  me: unknown;
  /** Within a conversation, not on a list. */
  talking: boolean;
  seen: Seen;
}

/** What the templates of a message show. */
export function letterPage(letter: Listed, { kind, me, talking, seen }: Reading) {
  const { fu_id, tu_id, raw_ts, ts, user, fbsrc, md5 = '', is_local } = letter;
  const own_msg = String(fu_id) === String(me);
  return {
    fu_id,
    tu_id,
    raw_ts,
    ts,
    is_local,
    msg_type: kind,
    own_msg,
    /** The server knows a message by its time and by whom it is to. */
    can_delete: Boolean(raw_ts && tu_id),
    reply: talking,
    new_msg: !own_msg && !talking && !seen[md5],
    name: user?.profile?.name,
    picture: fbsrc || user?.profile?.src,
    contents: contentsOf(letter),
    invitation: Boolean(letter.invite_code),
    invite_not_available: letter.invite_not_available,
  };
}

const ADDRESS = /\b(?:https?|ftp|file):\/\/[-\w+&@#/%?=~|!:,.]*[-\w+&@#/%=~|]/gi;

/** Players wrote it: only the links that the game makes of it are markup. */
export function contentsOf({ msg, parsed, stripped, fu_id, raw_ts }: Letter): Markup {
  if (isRecord(msg)) {
    if (msg.base_string) return renderSocialLink(msg);
    return html('faction_board_stub_link', { msg: msg.txt, stub: msg.link });
  }
  if (typeof parsed?.name !== 'string') return new Markup(escapeText(msg));
  // The server has read the link already: neither a group's code nor the words around it count any more.
  const { name, path, invite_code } = parsed;
  const known = { name, path: textOf(path).replace(/^\//, ''), invite_code };
  const link = formatLink(known, { by: fu_id, at: raw_ts });
  return stripped ? link : new Markup(msg.split(ADDRESS).map(escapeText).join(String(link)));
}
