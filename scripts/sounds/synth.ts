/** A small synthesiser: every voice is a list of samples, and a piece is voices laid over one another. */
export const RATE = 44100;

export type Samples = Float32Array;

export function voice(seconds: number, at: (time: number) => number): Samples {
  return Float32Array.from({ length: Math.round(seconds * RATE) }, (_, i) => at(i / RATE));
}

export type Part = [start: number, voice: Samples, gain?: number];

export function mix(seconds: number, parts: Part[]): Samples {
  const out = new Float32Array(Math.round(seconds * RATE));
  for (const [start, samples, gain = 1] of parts) {
    const offset = Math.round(start * RATE);
    const end = Math.min(samples.length, out.length - offset);
    for (let i = 0; i < end; i++) out[offset + i]! += samples[i]! * gain;
  }
  return out;
}

/** The pitch of a MIDI note number; 69 is the A of 440 Hz. */
const pitch = (note: number): number => 440 * 2 ** ((note - 69) / 12);

const sine = (cycles: number): number => Math.sin(2 * Math.PI * cycles);

/** A struck string or tine: high partials die first. */
export function pluck(note: number, seconds: number, softness = 1): Samples {
  const frequency = pitch(note);
  return voice(seconds, (t) => {
    let value = 0;
    for (let partial = 1; partial <= 6; partial++) {
      const decay = Math.exp((-t * (2 + partial * 1.6)) / seconds - t * partial * softness);
      value += (sine(frequency * partial * t) * decay) / partial ** 1.6;
    }
    return value * Math.min(1, t / 0.004) * fadeOut(t, seconds, 0.05);
  });
}

/** A held chord tone of three voices slightly out of tune. */
export function pad(note: number, seconds: number, rise: number): Samples {
  const frequency = pitch(note);
  return voice(seconds, (t) => {
    // Of equal power, so that chords melt into one another without a dip.
    const swell = Math.sin((Math.PI / 2) * Math.min(1, t / rise) * fadeOut(t, seconds, rise));
    let value = 0;
    for (const [i, detune] of [0.9972, 1, 1.0031].entries()) {
      const cycles = frequency * detune * t + i / 3;
      value += sine(cycles) + sine(cycles * 2) * 0.3 + sine(cycles * 3) * 0.12;
    }
    return (value / 3) * swell;
  });
}

/** A drum, or a dull blow: a tone that falls fast. */
export function thump(from: number, to: number, seconds: number): Samples {
  const fall = 5 / seconds;
  return voice(seconds, (t) => {
    const cycles = to * t + ((from - to) * (1 - Math.exp(-fall * 3 * t))) / (fall * 3);
    return sine(cycles) * Math.exp(-fall * t) * Math.min(1, t / 0.002);
  });
}

/** Struck steel: partials that fit no scale. */
export function metal(frequency: number, seconds: number): Samples {
  const partials = [1, 1.506, 2.757, 3.97, 5.404];
  return voice(seconds, (t) => {
    const value = partials.reduce(
      (sum, ratio, i) =>
        sum + (sine(frequency * ratio * t) * Math.exp((-t * (4 + i * 3)) / seconds)) / (i + 1),
      0,
    );
    return value * Math.min(1, t / 0.001) * fadeOut(t, seconds, 0.05);
  });
}

/** Noise in a band that may move, as wind, paper or a blade sound. */
export function hiss(
  seconds: number,
  band: (time: number) => number,
  volume: (time: number) => number,
  width = 0.5,
): Samples {
  const random = noise();
  let low = 0;
  let middle = 0;
  return voice(seconds, (t) => {
    const step = 2 * Math.sin((Math.PI * band(t)) / RATE);
    const high = random() - low - width * middle;
    middle += step * high;
    low += step * middle;
    return middle * width * volume(t);
  });
}

/** The same noise at every run, so that the files change only when their recipe does. */
function noise(): () => number {
  let state = 0x2545f491;
  return () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    return state / 2 ** 31;
  };
}

export const fadeOut = (time: number, seconds: number, length: number): number =>
  Math.max(0, Math.min(1, (seconds - time) / length));

/** An empty hall around a sound: four echoes that feed themselves, spread by two more. */
export function hall(samples: Samples, wet: number, decay: number): Samples {
  const echoes = new Float32Array(samples.length);
  for (const delay of [0.0297, 0.0371, 0.0411, 0.0437]) {
    const length = Math.round(delay * RATE);
    const line = new Float32Array(length);
    const feedback = 10 ** ((-3 * delay) / decay);
    let dull = 0;
    for (let i = 0; i < samples.length; i++) {
      const back = line[i % length]!;
      dull += (back - dull) * 0.4;
      line[i % length] = samples[i]! + dull * feedback;
      echoes[i]! += back / 4;
    }
  }
  for (const delay of [0.005, 0.0017]) {
    const length = Math.round(delay * RATE);
    const line = new Float32Array(length);
    for (let i = 0; i < echoes.length; i++) {
      const back = line[i % length]!;
      const input = echoes[i]! + back * 0.7;
      line[i % length] = input;
      echoes[i] = back - input * 0.7;
    }
  }
  return samples.map((dry, i) => dry * (1 - wet) + echoes[i]! * wet);
}

/** Scales a sound to its loudest sample. */
export function level(samples: Samples, peak: number): Samples {
  const loudest = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
  return samples.map((sample) => (sample * peak) / loudest);
}
