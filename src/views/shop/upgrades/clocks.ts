import { clocks } from '../../../ui/clocks';
import { percentDone } from './upgrade';

interface Options {
  round?: (percent: number) => number;
  done?: (clock: HTMLElement) => void;
}

/** Lets the clocks of a list tick, and the bars of its upgrades grow with them. */
export function upgradeClocks(list: string, { round, done }: Options = {}): void {
  clocks(list, {
    tick(clock, seconds) {
      const duration = Number(clock.dataset.duration);
      const bar = duration && clock.closest('.upgrade-progress');
      if (!bar) return;
      const percent = `${percentDone(seconds, duration, round)}%`;
      const text = bar.querySelector('.upgrade-percent');
      if (!text || text.textContent === percent) return;
      text.textContent = percent;
      bar.querySelector<HTMLElement>('.bar-fill')?.style.setProperty('width', percent);
    },
    done,
  });
}
