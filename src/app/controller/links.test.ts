// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { openCard } from '../../ui/cards';
import { redirectWithArray } from '../router/links';
import { checkDeepLink, getGameShareUrl, renderSocialLink, setOpenUrlHandler } from './links';
import { startApp } from './test_bed';

vi.mock('../../ui/cards', () => ({ openCard: vi.fn() }));
vi.mock('../router/links', () => ({ redirectWithArray: vi.fn() }));
vi.mock('../../plugins/qor_template_manager', () => ({
  QorTemplateManager: { html: (_id: string, { msg, stub }: Record<string, string>) => `[${msg}|${stub}]` },
}));

let app: ReturnType<typeof startApp>;

beforeEach(() => {
  vi.clearAllMocks();
  localStorage.clear();
  app = startApp({ appstore_url: { applink: 'https://play.test' } });
  setOpenUrlHandler();
  globalThis.hasBootedAppHome = true;
  app.signIn('7');
});

test.each([
  ['pass', 'server_1', 'card'],
  ['pass', 'server_2', 'route'],
  ['fb', 'server_1', 'route'],
  ['fb', 'server_2', 'card'],
  ['fb', undefined, 'route'],
  ['fb', 'your account is locked', 'route'],
] as const)('on %s, a link for %s ends in a %s', (network, server, end) => {
  app.network = network;
  handleOpenURL('morvaine://boss/raid/5', server && { server });
  checkDeepLink();
  expect(vi.mocked(redirectWithArray).mock.calls.map(([path]) => path)).toEqual(
    end === 'route' ? [['boss', 'raid', '5']] : [],
  );
  expect(vi.mocked(openCard).mock.calls.join()).toContain(end === 'card' ? server?.toUpperCase() : '');
  expect(app.framework.getDeepLinkArray()).toBe(false);
});

test('a link waits until someone plays, and is online', () => {
  app.user.signOut();
  handleOpenURL('morvaine://boss/raid/5');
  app.signIn('8');
  app.framework.isConnected = () => false;
  checkDeepLink();
  expect(redirectWithArray).not.toHaveBeenCalled();
  app.framework.isConnected = () => true;
  checkDeepLink();
  expect(redirectWithArray).toHaveBeenCalledOnce();
});

test('a link is followed as it comes, unless the attribution service has still to say what it knows', () => {
  const plugin = vi.mocked(app.framework.plugin).mockReturnValue(true);
  handleOpenURL('morvaine://boss/raid/5');
  expect(redirectWithArray).not.toHaveBeenCalled();
  plugin.mockReturnValue(false);
  handleOpenURL('morvaine://quests', { t_1: 'ref' });
  expect(redirectWithArray).toHaveBeenCalledExactlyOnceWith(['quests'], { t_1: 'ref' });
});

test('a link does not inherit what came with an earlier one', () => {
  vi.mocked(app.framework.plugin).mockReturnValue(true);
  handleOpenURL('morvaine://boss/raid/5', { server: 'server_1' });
  handleOpenURL('morvaine://quests');
  checkDeepLink();
  expect(redirectWithArray).toHaveBeenCalledExactlyOnceWith(['quests'], {});
});

test.each(['fb1234://bridge/share?version=1', 'mailto:help@morvaine.test'])('%s leads nowhere', (address) => {
  handleOpenURL(address);
  checkDeepLink();
  expect(redirectWithArray).not.toHaveBeenCalled();
});

test('a shared link names the game server', () => {
  expect(getGameShareUrl('profile/user/7/', { t_2: 'share_profile' })).toBe(
    'https://play.test/profile/user/7/?t_2=share_profile&server=server_2&t_1=ref',
  );
  app.network = 'fb';
  expect(getGameShareUrl('boss/view?id=1')).toBe('https://play.test/boss/view?id=1&server=server_1&t_1=ref');
});

test('stubs become links where they stand, and names stay text', () => {
  const message = {
    base_string: '%s <b>robbed</b> %s at {place}',
    link_count: 3,
    1: { stub: '%s', txt: '{place}', link: 'profile/user/1' },
    2: { stub: '%s', txt: 'Bo', link: 'profile/user/2' },
    3: { stub: '{place}', txt: 'the docks', link: 'quests' },
  };
  expect(String(renderSocialLink(message))).toBe(
    '[{place}|profile/user/1] &lt;b&gt;robbed&lt;/b&gt; [Bo|profile/user/2] at [the docks|quests]',
  );
  expect(String(renderSocialLink({ base_string: 'Hello' }))).toBe('');
});
