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

/** Milliseconds since 1970. The attribute only sets a clock. */
const ends = new WeakMap<Element, number>();

const clocksIn = (place: ParentNode) => [...place.querySelectorAll<HTMLElement>('[data-seconds]')];

/**
 * Lets each `<b data-seconds="{{seconds}}"></b>` of a list count down, also in rows that come later: one entry of the
 * ticker for all of them, until the list leaves the page.
 */
export function clocks(list: string, { tick, done }: Clocks = {}): void {
  const id = `${list}_clocks`;
  const pass = () => {
    const place = byId(list);
    if (!place) QorTimer.deleteTimer(id);
    for (const clock of place ? clocksIn(place) : []) {
      const seconds = showTime(clock);
      tick?.(clock, seconds);
      if (seconds > 0) continue;
      clock.removeAttribute('data-seconds');
      done?.(clock);
    }
  };
  showTimes(byId(list));
  countdown({ id, element: list, seconds: ENDLESS, tick: pass });
}

export function showTimes(place: ParentNode | null): void {
  for (const clock of place ? clocksIn(place) : []) showTime(clock);
}

/** Rows that differ only in the time left look alike then. */
export function hideTimes(place: ParentNode): void {
  for (const clock of clocksIn(place)) {
    secondsLeft(clock);
    clock.textContent = '';
  }
}

/** Sets the clocks of one row like those of another that looks the same. */
export function passTimes(from: Element, to: Element): void {
  const set = clocksIn(to);
  for (const [index, clock] of clocksIn(from).entries()) ends.set(set[index]!, ends.get(clock)!);
}

function showTime(clock: HTMLElement): number {
  const seconds = secondsLeft(clock);
  const text = QorTimer.getFormattedTime(seconds);
  if (clock.textContent !== text) clock.textContent = text;
  return seconds;
}

function secondsLeft(clock: HTMLElement): number {
  let end = ends.get(clock);
  if (end === undefined) {
    end = Date.now() + 1000 * (Number(clock.dataset.seconds) || 0);
    ends.set(clock, end);
    clock.dataset.seconds = '';
  }
  return Math.max(0, Math.ceil((end - Date.now()) / 1000));
}
