import { escapeText, html, Markup } from '../../ui/markup';
import { findGameLink, type GameLink, linkTag, linkVariables } from './game_link';

/** Who wrote the text that holds a link, and when. */
export interface Written {
  by?: number | string;
  at?: number | string;
}

/**
 * A text that players wrote, ready for a template. One with a game link shows that link alone; of all other
 * markup only links to the web remain.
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

function showNode(node: Node, fromGame: boolean): string {
  if (node instanceof Comment) return '';
  const text = escapeText(node.textContent);
  if (!(node instanceof HTMLAnchorElement)) return text;
  // Only the game may have a link say one thing and lead to another.
  const address = (fromGame && node.dataset.url) || node.textContent;
  return `<a href="#" class="bb_external chat-link" data-url="${escapeText(address)}">${text}</a>`;
}
