import type { Phone } from '../../src/phone';

// Where an app of Android finds what it was shipped with.
const PACKAGE = '/android_asset/www/';

export const media: Phone['media'] = {
  create(src, over) {
    const sound = new Audio();
    sound.preload = 'none';
    if (src) sound.src = src.replace(PACKAGE, '');
    sound.onended = () => over(true);
    let wanted = false;
    const play = () => {
      if (wanted) sound.play().catch(playAfterTap);
    };
    // A browser lets no page sound before its first tap.
    const playAfterTap = (error: Error) => {
      if (error.name === 'NotAllowedError') addEventListener('click', play, { once: true });
    };
    return {
      play() {
        wanted = true;
        play();
      },
      pause() {
        wanted = false;
        sound.pause();
      },
      setVolume(volume) {
        sound.volume = volume;
      },
    };
  },
};
