type Step<View> = (view: View) => void;

/** Ends what the button does while it is held. */
let release: (() => void) | undefined;

/**
 * Taps of a button that goes on while a finger, the mouse or a key holds it: `pause` says how long it waits after so
 * many steps, in milliseconds.
 */
export function whileHeld<View>(selector: string, step: Step<View>, pause: (steps: number) => number) {
  function hold(this: View, event: Event, button: HTMLElement): void {
    if (event instanceof KeyboardEvent) {
      if (event.key !== 'Enter' && event.key !== ' ') return;
      // The browser would make a click of it.
      event.preventDefault();
      if (event.repeat) return;
    } else if ((event as PointerEvent).button > 0) return;
    if (release || button.closest('.disabled')) return;
    let steps = 0;
    let timer: ReturnType<typeof setTimeout>;
    const ends = ['pointerup', 'pointercancel', 'keyup', 'blur'];
    const go = () => {
      step(this);
      steps += 1;
      timer = setTimeout(go, pause(steps));
    };
    release = () => {
      clearTimeout(timer);
      for (const end of ends) removeEventListener(end, release!);
      release = undefined;
    };
    for (const end of ends) addEventListener(end, release);
    go();
  }
  return {
    [`pointerdown ${selector}`]: hold,
    [`keydown ${selector}`]: hold,
    /** Only what presses buttons for a player brings a click without a finger or a key before it. */
    [`click ${selector}`](this: View, event: Event) {
      if ((event as MouseEvent).detail === 0) step(this);
    },
  };
}
