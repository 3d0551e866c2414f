import { watch } from 'node:fs';
import { startSandbox } from '../sandbox';
import { build, buildFolder, root } from './build';

const port = Number(process.env.PORT ?? 8000);

await build();
const sandbox = await startSandbox({ port, dir: buildFolder });
console.log(`\n  Morvaine      ${sandbox.url}`);
console.log(`  on a phone    http://127.0.0.1:${port}/?phone=android  (or ios, amazon-fireos)`);
console.log('  sign in with  player@morvaine.test / morvaine\n');

let pending: NodeJS.Timeout | undefined;
let building = Promise.resolve();
watch(`${root}/src`, { recursive: true }, () => {
  clearTimeout(pending);
  // Editors write a file in several steps; one build serves them all.
  pending = setTimeout(() => {
    building = building.then(rebuild);
  }, 80);
});

async function rebuild(): Promise<void> {
  const started = Date.now();
  try {
    await build();
    sandbox.reload();
    console.log(`  rebuilt in ${Date.now() - started} ms`);
  } catch (error) {
    console.error(error instanceof Error ? error.message : error);
  }
}
