/*
 * Turns the address that opened the app into path segments and parameters, and remembers which
 * addresses were followed. checkDeepLink takes the stored link, has it parsed into the two fields
 * that the getters hand out, leaves a note in session storage and deletes the stored link, so a
 * further check without a new link leaves both fields false. parseDeepLink holds no state and
 * works without the class.
 */
import type { DeepLinkService, Framework } from './types';

type Params = Record<string, unknown>;

/** The link that opened the app, until the app has followed it. */
export class DeepLink implements DeepLinkService {
  private redirect: string[] | false = false;
  private redirect_vars: Params | false = false;

  constructor(private readonly framework: Framework) {}

  checkDeepLink(): void {
    this.clearDeepLink();
    const link = this.framework.getString('open_url');
    const data = this.framework.getObject('open_url_data');
    this.framework.log(`DeepLink :: Open Url result [${link}]`);
    if (link) {
      this.parse(link, data);
      // Known for as long as the app runs, also to a page that starts anew.
      sessionStorage.setItem(this.noteOf(link), 'true');
    }
    // As long as open_url is stored, hasFollowed answers false for its path, so the note only
    // takes effect with this deletion.
    this.framework.deleteItem('open_url');
    this.framework.deleteItem('open_url_data');
  }

  hasFollowed(link: string): boolean {
    const note = this.noteOf(link);
    const waits = note === this.noteOf(this.framework.getString('open_url') || '');
    return !waits && sessionStorage.getItem(note) !== null;
  }

  getDeepLinkArray(): string[] | false {
    return this.redirect;
  }

  getDeepLinkParams(): Params | false {
    return this.redirect_vars;
  }

  clearDeepLink(): void {
    this.redirect = false;
    this.redirect_vars = false;
  }

  private parse(link: string, data: unknown): void {
    this.framework.log(`DeepLink :: Parsing Deep Link [${link}]`);
    const { path, params } = this.read(link, data);
    this.redirect = path;
    this.redirect_vars = params;
    this.framework.log(
      `DeepLink :: Parsed Deep Link [${JSON.stringify(path)}] with params [${JSON.stringify(params)}]`,
    );
  }

  private noteOf(link: string): string {
    return `followed_link ${this.read(link).path}`;
  }

  private read(link: string, data?: unknown): ReturnType<typeof parseDeepLink> {
    const domains = ['universal_link_domain', 'custom_link_domain', 'branch_link_domain'].map((key) =>
      this.framework.config<string>(`branch.${key}`),
    );
    return parseDeepLink(link, data, domains);
  }
}

export function parseDeepLink(
  link: string,
  data: unknown,
  domains: readonly (string | false)[],
): { path: string[] | false; params: Params | false } {
  const head = domains.find((domain) => domain && link.includes(domain)) || '://';
  const [first = '', rest = first] = link.split(head);
  const text = rest.replace(/^\/+|\/+$/g, '');
  if (!text) return { path: false, params: false };

  const [path = '', query] = text.split('?');
  const fields = (query ?? '').split('&').filter((piece) => piece.includes('='));
  // Object.fromEntries reads just the first two parts of a piece, so d=e=f becomes d with the
  // value e, and a later piece of the same name wins.
  const values = fields.map((piece) => piece.split('=')).filter(([name, value]) => name && value);
  const record = Object.entries(data && typeof data === 'object' ? data : {});

  return {
    path: segments(query === undefined ? path : path.replace(/\/$/, '')),
    // Built from entries, so that no name in a link can reach the prototype.
    params: fields.length || record.length ? Object.fromEntries([...values, ...record]) : false,
  };
}

/** A link that still carries a web address begins with its scheme, host and app folder. */
function segments(path: string): string[] | false {
  let parts = path.split('/');
  // For http:/host/x/apps/game/boss the fourth part is apps, so five parts go and boss is left.
  // With http:/host/x/y all four go and the result is false.
  if (path.includes('http')) parts = parts.slice(parts[3] === 'apps' ? 5 : 4);
  return parts.length > 0 && parts;
}
