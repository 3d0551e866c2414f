// @vitest-environment jsdom
import { expect, test } from 'vitest';
import { parseDeepLink } from './deeplink';
import { createFramework } from './facade';

/**
 * False takes the place of a domain the config doesn't have; the search has to pass over it for
 * each link that isn't on the first domain.
 */
const domains: (string | false)[] = ['play.test', false, 'links.test'];
const none = { path: false, params: false } as const;

// In 'odd pieces', b has no equals sign and c no value, so both drop out; d=e=f gives d the value
// e, which the later d=h replaces, and %20 stays undecoded.
test.each<[why: string, link: string, data: unknown, expected: ReturnType<typeof parseDeepLink>]>([
  [
    'own scheme',
    'game://boss/12?t_1=a&t_2=b',
    false,
    { path: ['boss', '12'], params: { t_1: 'a', t_2: 'b' } },
  ],
  ['link domain', 'https://www.play.test/raid/7/', false, { path: ['raid', '7'], params: false }],
  ['bare path', 'shop/weapons/?tag=x', false, { path: ['shop', 'weapons'], params: { tag: 'x' } }],
  ['nothing left', 'game:///', { tag: 'x' }, none],
  ['only a query', 'game://?server=server_1', false, { path: [''], params: { server: 'server_1' } }],
  ['odd pieces', 'game://a?b&c=&d=e=f&g=%20&d=h', false, { path: ['a'], params: { d: 'h', g: '%20' } }],
  ['empty piece', 'game://a?b=', false, { path: ['a'], params: {} }],
  [
    'data wins',
    'game://a?t_1=a&t_2=b',
    { t_1: 1, x: 2 },
    { path: ['a'], params: { t_1: 1, t_2: 'b', x: 2 } },
  ],
  ['web address inside', 'game://http:/host/x/apps/game/boss', false, { path: ['boss'], params: false }],
  ['web address without a path', 'game://http:/host/x/y', false, none],
])('%s', (_why, link, data, expected) => {
  expect(parseDeepLink(link, data, domains)).toEqual(expected);
});

test('a link has no way to the prototype', () => {
  const data = JSON.parse('{"__proto__": {"admin": true}}');
  const { params } = parseDeepLink('game://a?__proto__=x', data, domains);
  expect((params as { admin?: boolean }).admin).toBeUndefined();
});

test('what was followed is known by any address, also to a page that started anew, until it is tapped again', () => {
  const links = ['https://play.test/raid/7?t_1=ref', 'game://raid/7/', 'game://raid'];
  // Each call builds a framework with empty fields, as a reloaded page does, so whatever known()
  // finds must come from browser storage.
  const start = () => {
    const framework = createFramework();
    framework.extendConfigValues({ branch_settings: { universal_link_domain: 'play.test' } });
    return framework;
  };
  const known = () => links.map(start().hasFollowed);
  const tap = () => localStorage.setItem('open_url', links[0]!);

  tap();
  expect(known()).toEqual([false, false, false]);
  start().checkDeepLink();
  expect(known()).toEqual([true, true, false]);
  // The note from the first time is still stored; the answer turns false because the waiting link
  // has the same path.
  tap();
  expect(known()).toEqual([false, false, false]);
});
