import type { GameLink } from '../../contract/chat';
import { escapeText, html, Markup } from '../../ui/markup';
import { findGameLink, linkTag, linkVariables } from './game_link';

/** Who wrote the text that holds a link, and when. */
export interface Written {
  by?: number | string;
  at?: number | string;
}

/**
 * A line of a talk, ready for a template. One with a game link shows that link alone; of all other markup only the
 * game's own links to the web remain. What players write leads nowhere else.
 */
export function linkedText(text: string, written: Written = {}): Markup {
  const link = findGameLink(text);
  if (link) return formatLink(link, written, text);
  if (link === false) return new Markup('');
  if (!/[<&]/.test(text)) return new Markup(escapeText(text));
  const { body } = new DOMParser().parseFromString(`<body>${text}`, 'text/html');
  return new Markup([...body.childNodes].map((node) => showNode(node, written.by === 0)).join(''));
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
