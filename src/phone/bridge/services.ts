import type { Phone } from '../types';
import { type Done, type Fail, plugin } from './plugin';

/**
 * Plug-ins: cordova-plugin-media, the pair for Game Center and Play Games that shares the global `game`,
 * cordova-launch-review, cordova-plugin-x-socialsharing.
 */

interface MediaObject {
  play(options: object): void;
  pause(): void;
  setVolume(volume: number): void;
  isSystemAudioPlaying?(done: Done): void;
}

type MediaClass = new (src: string, done: () => void, fail: Fail, status: Done<number>) => MediaObject;

const STOPPED = 4;

export function media(): Phone['media'] {
  const Media = plugin<MediaClass>('Media');
  if (!Media) return undefined;
  return {
    create(src, over) {
      // An iPhone's plug-in looks for nothing else among the files of the app.
      const place = src && plugin('cordova.platformId') === 'ios' ? `/${src}` : src;
      const ignore = () => {};
      const refused = () => over(false);
      const sound = new Media(place, ignore, refused, (status) => {
        if (status === STOPPED) over(true);
      });
      return {
        play: (options = { playAudioWhenScreenIsLocked: false }) => sound.play(options),
        pause: () => sound.pause(),
        setVolume: (volume) => sound.setVolume(volume),
        ...(sound.isSystemAudioPlaying && {
          isSystemAudioPlaying: () => new Promise((done) => sound.isSystemAudioPlaying?.(done)),
        }),
      };
    },
  };
}

interface GamePlugin {
  setUp(): void;
  isLoggedIn(): boolean;
  login(): void;
  submitScore(id: string, score: number): void;
  unlockAchievement(id: string): void;
  onLoginSucceeded: Done<object>;
  onLoginFailed: Fail;
  onSubmitScoreSucceeded?: () => void;
  onSubmitScoreFailed?: Fail;
  onUnlockAchievementSucceeded?: () => void;
  onUnlockAchievementFailed?: Fail;
}

export function games(): Phone['games'] {
  const game = plugin<GamePlugin>('game');
  if (!game) return undefined;
  return {
    setup: async () => game.setUp(),
    isLoggedIn: () => game.isLoggedIn(),
    onLogin(success, failure) {
      game.onLoginSucceeded = success;
      game.onLoginFailed = failure;
    },
    login(success, failure) {
      // The plug-in knows one handler an event: the caller's stands in for the lasting one, once.
      const { onLoginSucceeded, onLoginFailed } = game;
      const answered = () => Object.assign(game, { onLoginSucceeded, onLoginFailed });
      game.onLoginSucceeded = (player) => {
        answered();
        onLoginSucceeded?.(player);
        success?.();
      };
      game.onLoginFailed = (error) => {
        answered();
        onLoginFailed?.(error);
        failure?.(error);
      };
      game.login();
    },
    submitScore(id, score, success, failure) {
      game.onSubmitScoreSucceeded = success;
      game.onSubmitScoreFailed = failure;
      game.submitScore(id, score);
    },
    unlockAchievement(id, success, failure) {
      game.onUnlockAchievementSucceeded = success;
      game.onUnlockAchievementFailed = failure;
      game.unlockAchievement(id);
    },
  };
}

interface ReviewPlugin {
  isRatingSupported(): boolean;
  rating(done: Done<void>, fail: Fail): void;
}

export function review(): Phone['review'] {
  const dialog = plugin<ReviewPlugin>('LaunchReview');
  return (
    dialog && {
      isSupported: () => dialog.isRatingSupported(),
      rate: () => new Promise((done, fail) => dialog.rating(done, fail)),
    }
  );
}

export function shareSheet(): Phone['shareSheet'] {
  const sheet = plugin<{ shareWithOptions(options: object, done: Done, fail: Fail): void }>(
    'plugins.socialsharing',
  );
  return (
    sheet && {
      share({ appPackageName: _, ...options }) {
        // The plug-in takes this name for the only app to share with, and there is nothing to share with our own.
        return new Promise((done, fail) => sheet.shareWithOptions(options, done, fail));
      },
    }
  );
}
