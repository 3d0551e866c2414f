import type { ChatMessage } from '../../contract/chat_server';
import { QorLanguage } from '../../plugins/qor_language';
import { formatTime } from '../controller/format';
import { talkedText } from '../game_links/link_markup';

/** A line that the chat screen writes itself, in the game's name. */
export interface ChatNotice extends ChatMessage {
  is_empty_faction?: true;
  is_lounge_opt?: true;
  lounge_opt_valid?: boolean;
  is_lounge_closed?: true;
  msg_1?: string;
  msg_2?: string;
  msg_3?: string;
  msg_4?: string;
}

/** What the templates of chat lines show to a player. */
export function parseMessage({ ts, msg, mobile, ...line }: ChatNotice, reader: unknown) {
  return {
    ...line,
    raw_ts: ts,
    ...(ts !== undefined && { ts: formatTime(ts) }),
    msg: msg && talkedText(msg, { by: line.u_id, at: ts }),
    escaped_msg: addslashes(stripTags(msg)),
    // Anybody can have any name.
    show_more: line.u_id !== 0 && String(line.u_id) !== String(reader),
    name_width: 175,
    ...(mobile === true && { mobile }),
    ...(line.is_empty_faction && { faction_string: QorLanguage.fetch('chat.join_faction') }),
    ...(line.is_lounge_opt && { lounge_opt_button: QorLanguage.fetch('chat.lounge_opt_button') }),
  };
}

export const stripTags = (text?: string | null): string =>
  (text ?? '').replace(/<!--[\s\S]*?-->|<\?[\s\S]*?\?>/g, '').replace(/<\/?[a-z][a-z0-9]*\b[^>]*>/gi, '');

/** For a value between quotes. */
const addslashes = (text: string): string => text.replaceAll("'", '').replaceAll('"', '&#34');
