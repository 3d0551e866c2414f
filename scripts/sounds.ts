import { mkdir, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { Mp3Encoder } from '@breezystack/lamejs';
import { sounds } from '../src/app/config/sounds';
import { root } from './build';
import { effects } from './sounds/effects';
import { music } from './sounds/music';
import { RATE, type Samples } from './sounds/synth';

const KILOBITS = 64;

function mp3(samples: Samples): Uint8Array {
  const encoder = new Mp3Encoder(1, RATE, KILOBITS);
  const pcm = Int16Array.from(samples, (sample) => sample * 32767);
  return Buffer.concat([encoder.encodeBuffer(pcm), encoder.flush()].map((part) => Buffer.from(part)));
}

const made = { ...effects(), ...music() };

/** Makes every sound of the configuration anew. */
for (const file of Object.values(sounds.sounds)) {
  const samples = made[file.replace(/^sounds\/|\.mp3$/g, '')];
  if (!samples) throw new Error(`No recipe for ${file}`);
  const target = join(root, 'src/assets', file);
  await mkdir(dirname(target), { recursive: true });
  const data = mp3(samples);
  await writeFile(target, data);
  console.log(`${file} ${Math.round(data.length / 1024)} KB`);
}
