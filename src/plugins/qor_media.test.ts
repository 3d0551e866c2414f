import { expect, test, vi } from 'vitest';
import type { Target } from '../framework/types';
import { phone } from '../phone';
import { QorMedia } from './qor_media';
import { testBed, testCallback } from './service_test_bed';

vi.mock('../phone', () => ({ phone: {} }));

const playing: string[] = [];
const end: Record<string, (played: boolean) => void> = {};
let systemAudio = false;
Object.assign(phone, {
  media: {
    create: (src: string, over: (played: boolean) => void) => {
      end[src] = over;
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

test('a sound that is over blocks no other, however it came to that', async () => {
  const media = await load('ios');
  const ended = testCallback();
  await media.qPreload('win', 'win.mp3', ended);
  const play = async (id: string) => {
    playing.length = 0;
    await media.qPlay(id);
    expect(playing).toEqual([`${id}.mp3`]);
  };
  await play('win');
  // Refused during a call, the next one would be, too.
  end['win.mp3']!(false);
  expect(ended.execute).not.toHaveBeenCalled();
  await play('win');
  end['win.mp3']!(true);
  expect(ended.execute).toHaveBeenCalledWith();
  await play('loss');
  await media.qPause('loss');
  await play('win');
  // Cut short as the player left.
  media.handleEvent('app_activating');
  await play('loss');
});

test('music whose turn comes during an effect starts after it, unless it was switched off', async () => {
  const media = await load('ios');
  await media.qPreload('music', 'music.mp3', testCallback());
  for (const expected of [['win.mp3', 'music.mp3'], ['win.mp3']]) {
    playing.length = 0;
    await media.qPlay('win');
    await media.qPlay('music');
    expect(playing).toEqual(['win.mp3']);
    if (expected.length === 1) await media.qPause('music');
    end['win.mp3']!(true);
    expect(playing).toEqual(expected);
  }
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
