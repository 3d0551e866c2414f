// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import type { Framework } from '../../framework/types';
import { adoptFramework } from '../../plugins/framework';
import { GameConfig } from '../config/game_config';
import { SettingsModel } from '../models/settings_model';
import { bindButtons } from './buttons';
import { toggleSetting, updateSetting } from './settings';
import {
  pauseBackgroundMusic,
  playBackgroundMusic,
  playNextBackgroundMusic,
  playSoundEffect,
  preloadAudio,
  qSetBackgroundMusicVolume,
} from './sounds';

const stored = new Map<string, unknown>();
const media = vi.fn((_module: string, _method: string, _args: unknown[]): unknown => true);
const played = () =>
  media.mock.calls.filter(([, method]) => method === 'qPlay').map(([, , [sound]]) => sound);

let settings: SettingsModel;
let online: boolean;

beforeEach(() => {
  media.mockClear();
  stored.clear();
  globalThis.isAppBackgrounded = false;
  online = true;
  const config: Record<string, unknown> = { ...GameConfig, base_url: 'here' };
  settings = new SettingsModel();
  const framework = {
    config: (key: string) => config[key] ?? false,
    fetchObject: () => settings,
    getObject: (key: string) => stored.get(key) ?? false,
    writeObject: (key: string, value: unknown) => stored.set(key, value),
    isConnected: () => online,
    newCallback: (spec: object) => spec,
    plugin: media,
    qPlugin: async (...call: [string, string, unknown[]]) => media(...call),
  } as unknown as Framework;
  adoptFramework(framework);
  settings.init(framework);
});

test('every sound is loaded and set to its volume before the music starts', async () => {
  updateSetting('audio.music_volume', 0.2);
  await preloadAudio();
  const calls = media.mock.calls.map(([, method, [sound, value]]) => [method, sound, value]);
  expect(calls.filter(([method]) => method === 'qPreload')).toHaveLength(17);
  expect(calls).toContainEqual(['qSetVolume', 'bg_atmosphere', 0.2]);
  expect(calls).toContainEqual(['qSetVolume', 'level_up', 0.5]);
  expect(calls.at(-1)).toEqual(['qPlay', 'bg_music', undefined]);
});

test('effects and music follow the switches of the player, and sleep with the app', () => {
  playSoundEffect('level_up');
  toggleSetting('audio.snd_fx');
  playSoundEffect('level_up');
  playBackgroundMusic();
  globalThis.isAppBackgrounded = true;
  playBackgroundMusic();
  expect(played()).toEqual(['level_up', 'bg_music']);

  toggleSetting('audio.music');
  media.mockClear();
  pauseBackgroundMusic();
  expect(media).not.toHaveBeenCalled();
  pauseBackgroundMusic(true);
  expect(media).toHaveBeenCalledWith('QorMedia', 'qPause', ['bg_music']);
});

test('without a connection the music goes on, and nothing else sounds', () => {
  online = false;
  playSoundEffect('level_up');
  playBackgroundMusic();
  expect(played()).toEqual(['bg_music']);
});

test('a volume out of range is refused', async () => {
  updateSetting('audio.music_volume', 1.5);
  expect(await qSetBackgroundMusicVolume()).toBe(false);
  expect(media).not.toHaveBeenCalled();
});

test('the next track is drawn from a list that mends itself', () => {
  stored.set('backgroundMusicObject', { current: 'bg_music', next: 'bg_music' });
  vi.spyOn(Math, 'random').mockReturnValueOnce(0.3);
  playNextBackgroundMusic();
  expect(played()).toEqual(['bg_atmosphere']);
  expect(stored.get('backgroundMusicObject')).toMatchObject({ current: 'bg_atmosphere' });
});

test('a button looks pressed while it is held, and sounds as what it is', () => {
  document.body.innerHTML = `
    <button class="button" id="plain"><span>Go</span></button>
    <button class="button nosound" id="close"><span class="close-button"></span></button>
    <button class="button" id="grey"><span class="grey-button"></span></button>
    <button class="button nosound" id="silent"></button>`;
  bindButtons();
  for (const id of ['plain', 'close', 'grey', 'silent']) {
    const button = document.getElementById(id)!;
    (button.firstElementChild ?? button).dispatchEvent(new Event('pointerdown', { bubbles: true }));
    expect(button.className).toContain('button-shrink');
    button.dispatchEvent(new Event('pointerup', { bubbles: true }));
    expect(button.className).not.toContain('button-shrink');
  }
  expect(played()).toEqual(['button_regular', 'button_close_back', 'button_locked']);
});
