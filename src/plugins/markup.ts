import DOMPurify from 'dompurify';

/** Text that may enter the page as markup: a template made it, or the cleaner passed it. */
export class Markup {
  constructor(private readonly text: string) {}

  toString(): string {
    return this.text;
  }
}

const ENTITIES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

export const escapeText = (text: unknown): string =>
  String(text).replace(/[&<>"']/g, (character) => ENTITIES[character]!);

const TAGS =
  'a b big br button center div em font h1 h2 h3 h4 h5 h6 hr i img input label li ol p s small span strong sub sup ' +
  'table tbody td tfoot th thead tr u ul';
const ATTRIBUTES =
  'align alt checked class color colspan disabled for height href id maxlength name placeholder rowspan size src ' +
  'style title type value width';
const ALLOWED = { ALLOWED_TAGS: TAGS.split(' '), ALLOWED_ATTR: ATTRIBUTES.split(' ') };

// Most texts hold no more than this, and a list cleans hundreds.
const PLAIN = /^[^<]*(?:<(?:br ?\/?|(b|i|u|em|strong)>[^<]*<\/\1)>[^<]*)*$/;

const SAFE_LINK = /^\s*(https?:|mailto:|#)/i;
const PAGE_CALL =
  /^\s*(?:return\s+)?ajax\(\s*\{\s*(["']?)page\1\s*:\s*(["'])((?:[^"'\\]|\\\/)+)\2\s*\}\s*\)\s*;?\s*$/;

let prepared = false;

function preparePurifier(): void {
  prepared = true;
  // Server markup opens a page of the game with `ajax({page: '<path>'})`. The call becomes `data-page="<path>"`;
  // the app controller hands taps on that to the router.
  DOMPurify.addHook('uponSanitizeAttribute', (element, attribute) => {
    const { attrName, attrValue } = attribute;
    const page = attrName === 'onclick' && PAGE_CALL.exec(attrValue)?.[3];
    if (page) element.setAttribute('data-page', page.replaceAll('\\/', '/'));
    if (attrName === 'href' && !SAFE_LINK.test(attrValue)) attribute.keepAttr = false;
  });
}

/** Server text as markup that runs no script. */
export function clean(text: unknown): Markup {
  const raw = String(text);
  if (PLAIN.test(raw)) return new Markup(raw);
  if (!prepared) preparePurifier();
  return new Markup(DOMPurify.sanitize(raw, ALLOWED));
}
