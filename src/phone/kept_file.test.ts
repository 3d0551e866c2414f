import { Blob } from 'node:buffer';
import { expect, test, vi } from 'vitest';
import type { Phone } from './index';
import { KeptFile } from './kept_file';
import { Disk } from './test_disk';

const phone = vi.hoisted(() => ({}) as { files: Phone['files'] });
vi.mock('./index', () => ({ phone }));
vi.stubGlobal('Blob', Blob);

test('a kill at any moment leaves the old record or the new one', async () => {
  const found = new Set<unknown>();
  for (let killAt = 1; ; killAt++) {
    const disk = new Disk();
    phone.files = disk;
    await new KeptFile('record').write('old');
    disk.killAt = killAt;
    const killed = new Promise<void>((resolve) => {
      disk.killed = resolve;
    });
    const written = new KeptFile('record').write('new').then(() => true);
    const done = await Promise.race([killed, written]);
    disk.killAt = Number.POSITIVE_INFINITY;
    const record = await new KeptFile('record').read();
    expect(done ? ['new'] : ['old', 'new'], `killed at ${killAt}`).toContain(record);
    found.add(record);
    // What was found goes on being written safely.
    await new KeptFile('record').write('next');
    expect(await new KeptFile('record').read()).toBe('next');
    if (done) break;
  }
  expect([...found]).toEqual(['old', 'new']);
});
