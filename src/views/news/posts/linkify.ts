import { escapeText, Markup } from '../../../ui/markup';

const ADDRESS =
  /((?:https?|ftp):\/\/[-\w+&@#/%?=~|!:,.;]*[-\w+&@#/%=~|])|(^|[^/])(www\.\S+\b)|([\w.-]+@[a-z_]+?(?:\.[a-z]{2,6})+)/gi;

const link = (to: string, text: string): string =>
  `<a class="link" href="${escapeText(to)}">${escapeText(text)}</a>`;

/** A plain text whose addresses lead somewhere. */
export function linkify(text: string): Markup {
  let markup = '';
  let at = 0;
  for (const found of text.matchAll(ADDRESS)) {
    const [all, web, before = '', bare, mail = ''] = found;
    markup += escapeText(text.slice(at, found.index) + before);
    markup += web ? link(web, web) : bare ? link(`http://${bare}`, bare) : link(`mailto:${mail}`, mail);
    at = found.index + all.length;
  }
  return new Markup(markup + escapeText(text.slice(at)));
}
