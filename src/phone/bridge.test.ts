import { afterEach, expect, test, vi } from 'vitest';
import { bridge } from './bridge';

afterEach(() => vi.unstubAllGlobals());

test('a plug-in is found once it is there', () => {
  expect(bridge.device).toBeUndefined();
  vi.stubGlobal('device', { model: 'Pixel' });
  expect(bridge.device?.model).toBe('Pixel');
});

test("a share goes to any app, not only to the game's own", async () => {
  const shareWithOptions = vi.fn((_options: object, done: () => void) => done());
  vi.stubGlobal('plugins', { socialsharing: { shareWithOptions } });
  await bridge.shareSheet?.share({ url: 'a', appPackageName: 'com.tessaroapps.mv' });
  expect(shareWithOptions.mock.calls[0]?.[0]).toEqual({ url: 'a' });
});

test('a shorter text leaves nothing of the longer one before it', async () => {
  let content = 'a long text';
  const writer = {
    onwriteend() {},
    truncate(length: number) {
      content = content.slice(0, length);
      this.onwriteend();
    },
    async write(data: Blob) {
      const text = await data.text();
      content = text + content.slice(text.length);
      this.onwriteend();
    },
  };
  const file = { createWriter: (done: (made: object) => void) => done(writer) };
  const folder = { getFile: (_name: string, _options: object, done: (found: object) => void) => done(file) };
  vi.stubGlobal('cordova', {
    file: { applicationDirectory: 'file:///app/', dataDirectory: 'file:///data/' },
  });
  vi.stubGlobal(
    'resolveLocalFileSystemURL',
    (path: string, done: (found: object) => void, fail: () => void) =>
      path === 'file:///data/scripts/' ? done(folder) : fail(),
  );
  await bridge.files?.write('file:///data/scripts/a.js', new Blob(['short']));
  expect(content).toBe('short');
});
