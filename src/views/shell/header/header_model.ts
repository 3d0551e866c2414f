import type { Framework } from '../../../framework/types';
import { sameValue } from '../../../plugins/model';
import { QorTimer } from '../../../plugins/qor_timer';
import { countdown } from '../../../ui/countdown';
import { integer } from '../../../ui/numbers';

const CLOCK = 'header_timer';

/** What moved: the difference of a figure, the new words of a text. */
export type HeaderChanges = Record<string, number | string>;

/**
 * The header's own copy of the player's figures. It tells what changed with each new record, and between two
 * answers of the server it lets energy, stamina and health refill by the clock.
 */
export class HeaderModel {
  tracking: Record<string, number> = {};
  tracking_string: Record<string, string> = {};

  private framework!: Framework;
  private tracking_props: string[] = [];
  private string_props: string[] = [];
  /** The attributes that refill. Each has its maximum, the seconds to its next point and those a point takes. */
  private timed_props: string[] = [];
  private taken: unknown;
  private render_cb?: (changes: HeaderChanges) => void;

  init(
    framework: Framework,
    data: Record<string, unknown>,
    state: string,
    render_cb?: (changes: HeaderChanges) => void,
  ): void {
    this.framework = framework;
    this.render_cb = render_cb;
    this.setState(state);
    this.setUserData(data);
  }

  /** What comes next is where counting begins: nothing of it is a change. */
  setState(state: string): void {
    const list = (name: string) => this.framework.config<string[]>(`header.${state}.${name}`) || [];
    this.tracking_props = list('props');
    this.string_props = list('string_props');
    this.timed_props = list('timers');
    this.tracking = {};
    this.tracking_string = {};
    this.taken = undefined;
    QorTimer.deleteTimer(CLOCK);
  }

  setUserData(data: Record<string, unknown>): void {
    const figures: Record<string, number> = {};
    for (const name of this.tracking_props) {
      const figure = integer(data[name]);
      if (figure !== undefined) figures[name] = figure;
    }
    const texts = Object.fromEntries(
      this.string_props.filter((name) => data[name] !== undefined).map((name) => [name, String(data[name])]),
    );
    // The record changes in other fields too. Its clocks are then as old as the last answer, and ours are right.
    if (sameValue(this.taken, { figures, texts })) return;
    this.taken = { figures, texts };
    this.moveTo(figures, texts);
    this.startClock();
  }

  /** A field that wasn't there before is no change. */
  private moveTo(figures: Record<string, number>, texts = this.tracking_string): void {
    const changes: HeaderChanges = {};
    for (const [name, figure] of Object.entries(figures)) {
      const difference = figure - (this.tracking[name] ?? figure);
      if (difference !== 0) changes[name] = difference;
    }
    for (const [name, text] of Object.entries(texts)) {
      if (text !== (this.tracking_string[name] ?? text)) changes[name] = text;
    }
    this.tracking = figures;
    this.tracking_string = texts;
    if (Object.keys(changes).length > 0) this.render_cb?.(changes);
  }

  /** One countdown serves all attributes: it runs to the next point that any of them gains. */
  private startClock(): void {
    QorTimer.deleteTimer(CLOCK);
    const figure = (name: string) => this.tracking[name] ?? 0;
    const wait = (attribute: string) => figure(`${attribute}_curr`);
    const refilling = this.timed_props.filter((attribute) => figure(`${attribute}_max`) > figure(attribute));
    const [next] = [...refilling].sort((a, b) => wait(a) - wait(b));
    // Without a time to wait, only the server knows how it goes on.
    if (!next || wait(next) <= 0) return;

    const later = refilling.map((attribute) => [`${attribute}_curr`, wait(attribute) - wait(next)] as const);
    countdown({
      id: CLOCK,
      element: 'game_header',
      seconds: wait(next),
      tick: (seconds) => {
        const waits = later.map(([name, more]) => [name, seconds + more]);
        this.moveTo({ ...this.tracking, ...Object.fromEntries(waits) });
      },
      done: () => {
        const gained = { [next]: figure(next) + 1, [`${next}_curr`]: figure(`${next}_step`) };
        this.moveTo({ ...this.tracking, ...gained });
        this.startClock();
      },
    });
  }
}
