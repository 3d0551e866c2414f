import { framework } from '../../plugins/framework';
import { callback } from '../../ui/callback';
import { isSleeping } from './asleep';
import { fetchSetting, isFeatureEnabled } from './settings';

const BACKGROUND = ['bg_music', 'bg_atmosphere'];

interface Rotation {
  current: string;
  /** The next track is drawn from these, each entry with the same chance. */
  next: string[];
}

const soundsOn = (): boolean => framework.config('sounds_enabled') === true;

const musicOn = (): boolean => soundsOn() && isFeatureEnabled('audio.music');

export function playSoundEffect(sound: string): void {
  if (soundsOn() && isFeatureEnabled('audio.snd_fx') && !isSleeping()) {
    framework.plugin('QorMedia', 'qPlay', [sound]);
  }
}

/** Loads every sound, one after another, and starts the music. */
export async function preloadAudio(): Promise<void> {
  if (!soundsOn()) return;
  try {
    for (const [sound, file] of Object.entries(framework.config<Record<string, string>>('sounds') || {})) {
      const ended = BACKGROUND.includes(sound) ? callback(playNextBackgroundMusic) : undefined;
      await framework.qPlugin('QorMedia', 'qPreload', [sound, file, ended]);
    }
    await qSetBackgroundMusicVolume();
    await qSetSoundFXVolume();
    playBackgroundMusic();
  } catch {
    framework.log('DrovekMobile :: preloadAudio failed.');
  }
}

export const qSetBackgroundMusicVolume = (): Promise<boolean> => setVolume(BACKGROUND, 'audio.music_volume');

export function qSetSoundFXVolume(): Promise<boolean> {
  const effects = Object.keys(framework.config('sounds') || {}).filter(
    (sound) => !BACKGROUND.includes(sound),
  );
  return setVolume(effects, 'audio.snd_fx_volume');
}

async function setVolume(sounds: string[], setting: string): Promise<boolean> {
  const volume = fetchSetting(setting);
  if (!soundsOn() || typeof volume !== 'number' || volume < 0 || volume > 1) return false;
  for (const sound of sounds) await framework.qPlugin('QorMedia', 'qSetVolume', [sound, volume]);
  return true;
}

function rotation(): Rotation {
  const stored = framework.getObject<Rotation>('backgroundMusicObject');
  if (stored && Array.isArray(stored.next)) return stored;
  const first = {
    current: 'bg_music',
    next: ['bg_atmosphere', 'bg_atmosphere', 'bg_music', 'bg_atmosphere'],
  };
  framework.writeObject('backgroundMusicObject', first);
  return first;
}

/** Also without a connection, which a phone that wakes up may take a moment to find. */
export function playBackgroundMusic(): void {
  if (musicOn() && !globalThis.isAppBackgrounded) framework.plugin('QorMedia', 'qPlay', [rotation().current]);
}

export function playNextBackgroundMusic(): void {
  if (!musicOn()) return;
  const { next } = rotation();
  const current = next[Math.floor(Math.random() * next.length)];
  framework.writeObject('backgroundMusicObject', { current, next });
  playBackgroundMusic();
}

/** With force also when the player has just switched the music off. */
export function pauseBackgroundMusic(force = false): void {
  if (force || musicOn()) framework.plugin('QorMedia', 'qPause', [rotation().current]);
}
