import { beforeEach, expect, test } from 'vitest';
import type { Framework } from '../../framework/types';
import { GameConfig } from '../config/game_config';
import { SettingsModel } from './settings_model';

let stored: string | undefined;

const framework = {
  config: () => ({ ...GameConfig.default_game_settings }),
  getObject: () => stored !== undefined && JSON.parse(stored),
  writeObject: (_key: string, value: unknown) => {
    stored = JSON.stringify(value);
    return true;
  },
} as unknown as Framework;

function start(): SettingsModel {
  const settings = new SettingsModel();
  settings.init(framework);
  return settings;
}

beforeEach(() => {
  stored = undefined;
});

test('settings outlive a start, and the defaults stay what they are', () => {
  start().updateSetting('audio.music_volume', 0.3);
  expect(start().fetch('audio.music_volume')).toBe(0.3);
  stored = undefined;
  expect(start().fetch('audio.music_volume')).toBe(0.5);
});

test('only exactly true is on', () => {
  const settings = start();
  settings.updateSetting('audio.music', 'true');
  expect(settings.isFeatureEnabled('audio.music')).toBe(false);
  expect(settings.toggleSetting('audio.music')).toBe(true);
  expect(settings.toggleSetting('audio.music')).toBe(false);
  expect(start().isFeatureEnabled('audio.music')).toBe(false);
});

test('unknown keys read as missing and make no new block', () => {
  const settings = start();
  expect(settings.fetch('video.quality')).toBe(false);
  expect(settings.fetch('audio.balance')).toBeUndefined();
  expect(settings.updateSetting('video.quality', 'low')).toBe('low');
  expect(settings.data()).toEqual(GameConfig.default_game_settings);
});
