import { fadeOut, hall, hiss, level, metal, mix, type Part, pluck, RATE, type Samples, thump } from './synth';

interface Effect {
  seconds: number;
  peak: number;
  parts: Part[];
  /** How much of the hall is heard, and how long it rings. */
  echo?: [wet: number, decay: number];
}

/** Buttons stay behind everything else: they sound with each tap. */
const TAP = 0.4;
const SCREEN = 0.45;
const RESULT = 0.65;

/** The short noise that makes a press feel like steel. */
const click = (band: number, seconds = 0.03): Samples =>
  hiss(
    seconds,
    () => band,
    (t) => Math.exp(-t * 160),
    0.7,
  );

/** Paper, or a blade on its way out. */
const sweep = (seconds: number, from: number, to: number): Samples =>
  hiss(
    seconds,
    (t) => from + (to - from) * (t / seconds),
    (t) => Math.sin((Math.PI * t) / seconds) ** 2,
    0.4,
  );

const melody = (step: number, notes: number[], ring: number, softness = 1): Part[] =>
  notes.map((note, i) => [i * step, pluck(note, ring, softness), 0.8]);

const chord = (start: number, notes: number[], ring: number): Part[] =>
  notes.map((note) => [start, pluck(note, ring, 0.7), 0.6]);

const recipes: Record<string, Effect> = {
  button_regular: {
    seconds: 0.12,
    peak: TAP,
    parts: [
      [0, click(2400)],
      [0, thump(320, 190, 0.09), 0.5],
    ],
  },
  button_main_menu: {
    seconds: 0.2,
    peak: TAP,
    parts: [
      [0, click(3000)],
      [0, thump(260, 140, 0.12), 0.6],
      [0.012, metal(740, 0.16), 0.15],
    ],
  },
  button_close_back: {
    seconds: 0.17,
    peak: TAP,
    parts: [
      [0, click(2200), 0.7],
      [0.055, click(1300)],
      [0.055, thump(210, 120, 0.1), 0.5],
    ],
  },
  button_locked: {
    seconds: 0.24,
    peak: TAP,
    parts: [
      [0, thump(210, 130, 0.1)],
      [0, click(900), 0.5],
      [0.09, thump(180, 110, 0.13), 0.9],
      [0.09, metal(310, 0.14), 0.2],
    ],
  },
  button_skills: {
    seconds: 0.4,
    peak: TAP,
    parts: [[0, click(2600), 0.4], ...melody(0.07, [76, 81], 0.3, 3)],
  },

  view_fight_list: {
    seconds: 0.9,
    peak: SCREEN,
    echo: [0.2, 0.6],
    parts: [
      [0, sweep(0.35, 900, 5200)],
      [0.22, metal(1180, 0.6), 0.25],
      [0.22, thump(150, 70, 0.25), 0.6],
    ],
  },
  view_job_list: {
    seconds: 0.5,
    peak: SCREEN,
    parts: [
      [0, sweep(0.16, 1500, 2800), 0.5],
      [0.13, sweep(0.2, 2600, 1200), 0.5],
      [0.3, thump(220, 130, 0.12), 0.5],
    ],
  },

  fight_win: {
    seconds: 1.7,
    peak: RESULT,
    echo: [0.28, 1.1],
    parts: [
      [0, thump(140, 55, 0.5)],
      [0, click(1500, 0.06), 0.7],
      ...melody(0.13, [57, 64, 69], 1.1),
      [0.39, thump(150, 60, 0.4), 0.6],
      ...chord(0.39, [73, 76], 1.2),
    ],
  },
  fight_loss: {
    seconds: 1.7,
    peak: RESULT,
    echo: [0.3, 1.2],
    parts: [
      [0, thump(110, 45, 0.7), 0.8],
      ...melody(0.24, [64, 60, 57, 52], 0.9, 2),
      [0.72, thump(90, 40, 0.6), 0.7],
    ],
  },
  job_success: {
    seconds: 1,
    peak: RESULT,
    echo: [0.2, 0.7],
    parts: [[0, thump(180, 90, 0.15), 0.5], ...melody(0.09, [69, 72, 76], 0.7)],
  },
  general_success: { seconds: 0.75, peak: RESULT, echo: [0.18, 0.5], parts: melody(0.1, [74, 81], 0.55) },
  general_failure: {
    seconds: 0.55,
    peak: RESULT,
    parts: [[0, click(700), 0.4], ...melody(0.14, [58, 53], 0.36, 5)],
  },
  achievement: {
    seconds: 2,
    peak: RESULT,
    echo: [0.3, 1.3],
    parts: [[0, thump(150, 60, 0.35), 0.6], ...melody(0.11, [69, 73, 76, 81, 85], 1.3)],
  },
  attribute_refill: {
    seconds: 0.7,
    peak: RESULT,
    parts: [[0, sweep(0.5, 500, 2200), 0.2], ...melody(0.08, [69, 74, 78, 81], 0.4, 2)],
  },
  level_up: {
    seconds: 2.6,
    peak: RESULT,
    echo: [0.3, 1.4],
    parts: [
      [0, thump(150, 50, 0.5)],
      ...melody(0.12, [57, 64, 69, 73], 0.9),
      [0.5, thump(160, 55, 0.6)],
      [0.5, metal(880, 1.2), 0.1],
      ...chord(0.5, [69, 76, 81, 85], 1.9),
    ],
  },
};

/** The last moment fades, so that no echo is cut off with a click. */
function render({ seconds, peak, parts, echo }: Effect): Samples {
  const dry = mix(seconds, parts);
  const heard = echo ? hall(dry, ...echo) : dry;
  return level(
    heard.map((sample, i) => sample * fadeOut(i / RATE, seconds, 0.1)),
    peak,
  );
}

export const effects = (): Record<string, Samples> =>
  Object.fromEntries(Object.entries(recipes).map(([name, recipe]) => [name, render(recipe)]));
