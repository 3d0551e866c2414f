import { crc32, deflateSync } from 'node:zlib';

/** A picture without transparency, which the App Store refuses in an icon. `pixels` has four bytes for each. */
export function opaquePng(width: number, height: number, pixels: Uint8Array): Buffer {
  // Each line begins with the way it is filtered: 0, not at all.
  const lines = Buffer.alloc((width * 3 + 1) * height);
  for (let i = 0, at = 0; i < pixels.length; i += 4) {
    if (i % (width * 4) === 0) at += 1;
    for (let colour = 0; colour < 3; colour += 1) lines[at++] = pixels[i + colour]!;
  }
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  // Eight bits a colour; red, green and blue.
  header.set([8, 2], 8);
  const signature = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);
  return Buffer.concat([signature, chunk('IHDR', header), chunk('IDAT', deflateSync(lines)), chunk('IEND')]);
}

function chunk(type: string, data: Buffer = Buffer.alloc(0)): Buffer {
  const body = Buffer.concat([Buffer.from(type), data]);
  const frame = Buffer.alloc(4);
  frame.writeUInt32BE(data.length);
  const check = Buffer.alloc(4);
  check.writeUInt32BE(crc32(body));
  return Buffer.concat([frame, body, check]);
}
