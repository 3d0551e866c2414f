import {
  fadeOut,
  hall,
  hiss,
  level,
  metal,
  mix,
  type Part,
  pad,
  pluck,
  RATE,
  type Samples,
  thump,
  voice,
} from './synth';

/** A slow chord under each stretch of a piece, every one melting into the next. */
function chords(seconds: number, notes: number[][]): Part[] {
  const overlap = 2;
  return notes.flatMap((chord, i) =>
    chord.map((note): Part => [i * seconds, pad(note, seconds + overlap, overlap), 0.16]),
  );
}

const wind = (seconds: number, volume: number): Part => [
  0,
  hiss(
    seconds,
    (t) => 420 + 180 * Math.sin(t / 2.3) + 90 * Math.sin(t / 0.9),
    (t) => 0.6 + 0.4 * Math.sin(t / 3.1),
    0.3,
  ),
  volume,
];

/** Both ends are silent: however long a phone takes to start the next track, it sounds like a breath. */
function breathe(samples: Samples): Samples {
  const seconds = samples.length / RATE;
  return samples.map((sample, i) => {
    const t = i / RATE;
    return sample * Math.min(1, t / 2) * fadeOut(t, seconds, 3);
  });
}

/** Night watch at the fence: four chords, a heartbeat, and a few notes that wander over them. */
function watch(): Samples {
  const bar = 6;
  const progression = [
    [45, 52, 60, 64],
    [41, 53, 60, 64],
    [48, 55, 60, 67],
    [43, 55, 59, 62],
  ];
  const tune: [beat: number, note: number][] = [
    [2, 76],
    [4, 72],
    [5, 71],
    [8, 69],
    [11, 72],
    [14, 79],
    [16, 76],
    [17, 74],
    [20, 71],
    [22, 74],
    [26, 76],
    [28, 81],
    [29, 79],
    [32, 76],
    [35, 72],
    [38, 74],
    [40, 76],
    [42, 69],
  ];
  const heart = Array.from({ length: 14 }, (_, i) => i * 3 + 2).flatMap((at): Part[] => [
    [at, thump(95, 58, 0.35), 0.28],
    [at + 0.32, thump(85, 52, 0.3), 0.16],
  ]);
  const dry = mix(8 * bar, [
    ...chords(bar, [...progression, ...progression]),
    ...tune.map(([beat, note]): Part => [beat, pluck(note, 3, 0.8), 0.13]),
    ...heart,
    wind(8 * bar, 0.12),
  ]);
  return breathe(hall(dry, 0.35, 2.4));
}

/** Empty streets: a low drone that leans, wind, and now and then steel somewhere far off. */
function streets(): Samples {
  const stretch = 10.5;
  const seconds = 4 * stretch;
  const drone = voice(seconds, (t) => {
    const lean = 0.6 + 0.4 * Math.sin((2 * Math.PI * t) / stretch);
    return Math.sin(2 * Math.PI * 73.42 * t) * lean + Math.sin(2 * Math.PI * 110.3 * t) * (1 - lean) * 0.8;
  });
  const far: Part[] = [
    [5, metal(392, 3.5), 0.05],
    [14.2, metal(294, 4), 0.05],
    [14.9, metal(440, 3), 0.03],
    [26, metal(349, 4), 0.05],
    [33.5, metal(587, 3), 0.025],
  ];
  const calls = [
    [8, 69],
    [9, 74],
    [19, 72],
    [20, 69],
    [29, 69],
    [30.5, 74],
    [31.5, 76],
  ].map(([at, note]): Part => [at!, pluck(note!, 4, 1.2), 0.08]);
  const dry = mix(seconds, [
    [0, drone, 0.14],
    ...chords(stretch, [
      [50, 57, 62, 65],
      [41, 57, 60, 65],
      [43, 55, 62, 69],
      [45, 57, 60, 64],
    ]),
    ...far,
    ...calls,
    wind(seconds, 0.3),
  ]);
  return breathe(hall(dry, 0.5, 3));
}

export const music = (): Record<string, Samples> => ({
  bg_music: level(watch(), 0.35),
  bg_atmosphere: level(streets(), 0.35),
});
