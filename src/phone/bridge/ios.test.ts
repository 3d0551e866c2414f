// @vitest-environment jsdom
import { expect, test, vi } from 'vitest';
import { bridge } from '../bridge';
import type { Phone } from '../types';
import { plugin } from './plugin';
import { keychain } from './test_keychain';
import { nativeFiles } from './test_native_files';
import { startShell } from './test_shell';

vi.stubGlobal('CDV_ASSETS_URL', 'app://localhost');

/** An iPhone runs this in the page to tell how a sound fares. */
type Shell = { require(name: string): { onStatus(id: unknown, type: number, value: unknown): void } };
const ERROR = 9;

const shell = await startShell('ios', {
  ...nativeFiles(new Map([['framework.js', Buffer.of()]])),
  'Device.getDeviceInfo': () => ({ platform: 'iOS', version: '26.1', uuid: 'uuid', model: 'iPhone18,1' }),
  'BuildInfo.init': () => ({ version: '3.17.0', versionCode: '42' }),
  'NetworkStatus.getConnectionInfo': () => 'wifi',
  ...keychain(),
  'FacebookConnectPlugin.loginWithLimitedTracking': (_permissions: string[], nonce: string) => ({
    authResponse: { authenticationToken: 'signed', nonce, userID: '5' },
  }),
  'SignInWithApple.signin': () => ({ identityToken: 'token', authorizationCode: 'secret' }),
});

test('the shell brings every service but those of other phones', () => {
  const missing = Object.keys(Object.getOwnPropertyDescriptors(bridge)).filter(
    (service) => !bridge[service as keyof Phone],
  );
  expect(missing).toEqual(['exit', 'games', 'amazonStore']);
  expect(bridge.device?.platform).toBe('iOS');
  expect(bridge.native).toMatchObject({ appVersion: '3.17.0', buildVersion: '42' });
});

test('the keychain tells a missing entry from one that it keeps', async () => {
  const keychain = bridge.keychain!;
  expect(await keychain.get('guest', 'game')).toBe(false);
  await keychain.set('guest', 'game', 'token');
  expect(await keychain.get('guest', 'game')).toBe('token');
  await keychain.remove('guest', 'game');
  expect(await keychain.get('guest', 'game')).toBe(false);
});

test('a sound is played from the files of the app, or refused, as during a call', () => {
  const over = vi.fn();
  shell.heard();
  bridge.media!.create('sounds/win.mp3', over).play();
  const [, [, id, src] = []] = shell.heard();
  // What begins otherwise, the plug-in looks for nowhere.
  expect(src).toBe('/sounds/win.mp3');
  plugin<Shell>('cordova')!.require('cordova-plugin-media.Media').onStatus(id, ERROR, { code: 4 });
  expect(over.mock.calls).toEqual([[false]]);
});

test('Apple gives a token and a secret', async () => {
  expect(await bridge.apple!.getToken()).toEqual(['token', 'secret']);
});

test('Facebook gives a token that a server can check without the player being tracked', async () => {
  const { authResponse } = await bridge.facebook!.login(['email']);
  expect(authResponse).toMatchObject({
    accessToken: 'signed',
    userID: '5',
    nonce: expect.stringMatching(/^\S{9,}$/),
  });
});

test('the page finds the files of the data folder where the shell serves them', async () => {
  const [file] = await bridge.files!.list(bridge.files!.dataDirectory);
  expect(file?.toURL()).toBe('app://localhost/_app_file_/data/framework.js');
});

test('the bar above the keyboard and the splash screen obey', () => {
  shell.heard();
  bridge.keyboard!.hideAccessoryBar(false);
  bridge.splash!.hide();
  expect(shell.heard()).toEqual([['CDVIonicKeyboard.hideFormAccessoryBar', false], ['LaunchScreen.hide']]);
});
