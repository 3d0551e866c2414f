import { QorTimer } from '../plugins/qor_timer';
import { countdown } from './countdown';
import { byId } from './dom';

interface Clocks {
  /** Moves what goes with the time, such as a bar. */
  tick?: (clock: HTMLElement, seconds: number) => void;
  /** The time of one clock is up. */
  done?: (clock: HTMLElement) => void;
}

const ENDLESS = 1e9;

/** Milliseconds since 1970. */
const ends = new WeakMap<Element, number>();

const clocksIn = (place: ParentNode) => [...place.querySelectorAll<HTMLElement>('[data-seconds]')];

/**
 * Lets each `<b data-seconds="{{seconds}}"></b>` of a list count down, also in rows that come later: one entry of the
 * ticker for all of them, until the list leaves the page.
 */
export function clocks(list: string, { tick, done }: Clocks = {}): void {
  const pass = () => {
    for (const clock of clocksIn(byId(list)!)) {
      const seconds = showTime(clock);
      tick?.(clock, seconds);
      if (seconds > 0) continue;
      clock.removeAttribute('data-seconds');
      done?.(clock);
    }
  };
  for (const clock of byId(list) ? clocksIn(byId(list)!) : []) showTime(clock);
  countdown({ id: `${list}_clocks`, element: list, seconds: ENDLESS, tick: pass });
}

const SETTING = /data-seconds="([^"]*)"/g;

/** What markup looks like whatever time its clocks are set to. */
export const exceptTimes = (markup: string): string =>
  markup.includes('data-seconds') ? markup.replace(SETTING, '') : markup;

/** Sets the clocks of an element as its markup says, whether it has just been drawn from it or only looks like it. */
export function setClocks(element: Element, markup: string): void {
  const times = [...markup.matchAll(SETTING)];
  for (const [index, clock] of clocksIn(element).entries()) {
    ends.set(clock, endOf(times[index]?.[1]));
    showTime(clock);
  }
}

const endOf = (seconds?: string): number => Date.now() + 1000 * (Number(seconds) || 0);

function showTime(clock: HTMLElement): number {
  const end = ends.get(clock) ?? endOf(clock.dataset.seconds);
  ends.set(clock, end);
  const seconds = Math.max(0, Math.ceil((end - Date.now()) / 1000));
  const text = QorTimer.getFormattedTime(seconds);
  if (clock.textContent !== text) clock.textContent = text;
  return seconds;
}
