import DOMPurify, { type Config } from 'dompurify';
import { framework } from './framework';
import { Markup, textOf } from './markup';

const TAGS =
  'a b big br button center div em font h1 h2 h3 h4 h5 h6 hr i img li ol p s small span strong sub sup ' +
  'table tbody td tfoot th thead tr u ul';
const ATTRIBUTES =
  'align alt class color colspan disabled height id maxlength rowspan size src style title value width';
const ALLOWED = {
  ALLOWED_TAGS: TAGS.split(' '),
  ALLOWED_ATTR: ATTRIBUTES.split(' '),
  // Taps on the game's own links read there which page of the web to open.
  FORBID_ATTR: ['data-url'],
};
const BY_STAFF = { ...ALLOWED, ADD_ATTR: ['href'] };
const WITH_FIELDS = { ...BY_STAFF, ADD_TAGS: ['input'], RETURN_DOM_FRAGMENT: true };

/** Attributes that stay only with some values. */
const CHECKED: Record<string, (value: string, element: Element) => boolean> = {
  href: (value) => /^\s*(https?:|mailto:|#)/i.test(value),
  // Ids of players and other records. Any other could take the place of an element of the game.
  id: (value, element) => /_\w*\d/.test(value) || element.tagName === 'INPUT',
  src: isOurPicture,
  style: Boolean,
};

const COLOUR = /^\s*(color|background-color|font-style|font-weight|text-align)\s*:[\w\s#%.,()-]+$/i;

// Most texts hold no more than this, and a list cleans hundreds.
const HARMLESS = String.raw`(?: (?:href="#"|class="[\w -]*"|id="\w*_\w*\d"|data-[a-z-]+="[\w -]*"))*`;
const PLAIN = new RegExp(
  String.raw`^[^<]*(?:<(?:br ?/?|(a|b|i|u|em|strong|span)${HARMLESS}>[^<]*</\1)>[^<]*)*$`,
);

const PAGE_CALL =
  /^\s*(?:return\s+)?ajax\(\s*\{\s*(["']?)page\1\s*:\s*(["'])((?:[^"'\\]|\\\/)+)\2\s*\}\s*\)\s*;?\s*$/;

let prepared = false;

function preparePurifier(): void {
  if (prepared) return;
  prepared = true;
  DOMPurify.addHook('uponSanitizeAttribute', (element, attribute) => {
    const { attrName, attrValue } = attribute;
    // Server markup opens a page of the game with `ajax({page: '<path>'})`. The call becomes `data-opens="<path>"`;
    // the app controller hands taps on that to the router.
    const page = attrName === 'onclick' && PAGE_CALL.exec(attrValue)?.[3];
    if (page) element.setAttribute('data-opens', page.replaceAll('\\/', '/'));
    if (attrName === 'style') attribute.attrValue = colours(attrValue);
    if (CHECKED[attrName]?.(attribute.attrValue, element) === false) attribute.keepAttr = false;
    // Links within the game are everybody's.
    else if (attrName === 'href' && attrValue.startsWith('#')) attribute.forceKeepAttr = true;
  });
  // Or whoever has the page read out would hear the names of files.
  DOMPurify.addHook('afterSanitizeAttributes', (element) => {
    if (element.tagName === 'IMG' && !element.hasAttribute('alt')) element.setAttribute('alt', '');
  });
}

/**
 * Server text as markup that runs no script, asks for nothing and stays in its place. It may hold what a player wrote,
 * such as the name of a faction: so no link in it leads out of the game.
 */
export const clean = (text: unknown): Markup => purify(text, ALLOWED);

/** What the makers of the game have written themselves, such as announcements and help. Only there links lead elsewhere. */
export const cleanStaffText = (text: unknown): Markup => purify(text, BY_STAFF);

function purify(text: unknown, allowed: Config): Markup {
  const raw = textOf(text);
  if (PLAIN.test(raw)) return hold(raw);
  preparePurifier();
  return hold(DOMPurify.sanitize(raw, allowed));
}

/** What the server offers its staff: buttons, and one field for what they need. */
export function cleanOptions(text: unknown): Markup {
  preparePurifier();
  const options = document.createElement('div');
  options.append(DOMPurify.sanitize(textOf(text), WITH_FIELDS));
  for (const field of [...options.querySelectorAll('input')].slice(1)) field.remove();
  return hold(options.innerHTML);
}

/** The game's own styles would lead some classes and ids out of their text, and tables can be wider than it. */
const hold = (markup: string): Markup =>
  new Markup(
    /<table| (align|class|id)=/.test(markup) ? `<span class="from-server">${markup}</span>` : markup,
  );

const colours = (style: string): string =>
  style
    .split(';')
    .filter((rule) => COLOUR.test(rule))
    .join(';');

/** Pictures come with the app, in the text itself, or from the servers of the deployment. */
function isOurPicture(address: string): boolean {
  try {
    const { host, protocol, origin } = new URL(address, 'https://app.invalid');
    if (host === 'app.invalid' || protocol === 'data:') return true;
    return (framework?.config<string[]>('picture_servers') || []).includes(origin);
  } catch {
    return false;
  }
}
