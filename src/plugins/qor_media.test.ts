import { expect, test, vi } from 'vitest';
import type { Target } from '../framework/types';
import { phone } from '../phone';
import { QorMedia } from './qor_media';
import { testBed, testCallback } from './service_test_bed';

vi.mock('../phone', () => ({ phone: {} }));

const playing: string[] = [];
const stop: Record<string, () => void> = {};
let systemAudio = false;
Object.assign(phone, {
  media: {
    create: (src: string, stopped: () => void) => {
      stop[src] = stopped;
      return {
        play: () => playing.push(src),
        pause() {},
        setVolume() {},
        isSystemAudioPlaying: async () => systemAudio,
      };
    },
  },
});

async function load(target: Target): Promise<QorMedia> {
  playing.length = 0;
  const media = new QorMedia();
  media.init(testBed(target, { sound_overlap_whitelist: ['music.mp3'] }).framework);
  for (const id of ['music', 'win', 'loss']) await media.qPreload(id, `${id}.mp3`);
  return media;
}

const PACKAGE = '/android_asset/www/';

test.each<[Target, string[], string[]]>([
  ['ios', ['music', 'win', 'loss'], ['music.mp3', 'win.mp3']],
  ['android', ['music', 'win', 'loss'], ['music.mp3', 'win.mp3', 'loss.mp3'].map((name) => PACKAGE + name)],
  ['amazon-fireos', ['music', 'win'], [`${PACKAGE}music.mp3`]],
])('on %s, of %j these sound together: %j', async (target, ids, expected) => {
  const media = await load(target);
  for (const id of ids) await media.qPlay(id);
  expect(playing).toEqual(expected);
});

test('a sound that ended or was paused blocks no other', async () => {
  const media = await load('ios');
  const ended = testCallback();
  await media.qPreload('win', 'win.mp3', ended);
  await media.qPlay('win');
  stop['win.mp3']?.();
  expect(ended.execute).toHaveBeenCalledWith();
  await media.qPlay('loss');
  await media.qPause('loss');
  await media.qPlay('loss');
  expect(playing).toEqual(['win.mp3', 'loss.mp3', 'loss.mp3']);
});

test("the player's own music goes first", async () => {
  systemAudio = true;
  const media = await load('android');
  await media.qPlay('music');
  systemAudio = false;
  media.handleEvent('app_activating');
  await vi.waitFor(async () => {
    await media.qPlay('win');
    expect(playing).toEqual([`${PACKAGE}win.mp3`]);
  });
});
