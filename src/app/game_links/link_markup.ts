import type { GameLink } from '../../contract/chat';
import { escapeText, html, Markup } from '../../ui/markup';
import { findGameLink, linkTag, linkVariables } from './game_link';

/** Who wrote the text that holds a link, and when. */
export interface Written {
  by?: number | string;
  at?: number | string;
}

/** A "<" that begins no whole tag or comment is a character like any other: "<3". */
const LONE = /<(?!\/?[a-z](?:[^<>"']|"[^"]*"|'[^']*')*>|!--[\s\S]*?-->)/gi;

/** What players have written on a board, ready for a template. With a game link in it, it shows that link alone. */
export const linkedText = (text: string, written: Written = {}): Markup =>
  linkIn(text, written) ?? new Markup(escapeText(text));

/**
 * A line of a talk, which may hold markup. Of that only the game's own links to the web remain: what players write leads
 * nowhere else.
 */
export function talkedText(text: string, written: Written = {}): Markup {
  const link = linkIn(text, written);
  if (link || !/[<&]/.test(text)) return link ?? new Markup(escapeText(text));
  const { body } = new DOMParser().parseFromString(`<body>${text.replace(LONE, '&lt;')}`, 'text/html');
  return new Markup([...body.childNodes].map((node) => showNode(node, written.by === 0)).join(''));
}

function linkIn(text: string, written: Written): Markup | undefined {
  const link = findGameLink(text);
  return link === false ? new Markup('') : link && formatLink(link, written, text);
}

/** For a place that answers taps itself: what was a link only looks like one. */
export const withoutLinks = (text: Markup): Markup =>
  new Markup(String(text).replace(/<(\/?)a\b/g, '<$1span'));

/** The tag before the name follows from the text around the link. */
export const formatLink = (link: GameLink, { by, at }: Written, text = ''): Markup =>
  html('chat_link', { ...linkVariables(link), post_uid: by, post_ts: at, badge: linkTag(text) });

function showNode(node: Node, byGame: boolean): string {
  if (node instanceof Comment) return '';
  const text = escapeText(node.textContent);
  if (!byGame || !(node instanceof HTMLAnchorElement)) return text;
  const address = node.dataset.url || node.textContent;
  return `<a href="#" class="bb_external chat-link" data-url="${escapeText(address)}">${text}</a>`;
}
