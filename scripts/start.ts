import './check_deployment';
import { startSandbox } from '../sandbox';
import { readLaidOut } from '../sandbox/laid_out';
import { build, buildFolder, root } from './build';
import { watchFolder } from './watch_folder';

/** A release to try on a phone, named as to `npm run release`. */
const [version, folder = 'releases'] = process.argv.slice(2);
const port = Number(process.env.PORT ?? 8000);

const release = version ? await readLaidOut(version, folder) : undefined;
await build();
const options = { port, dir: buildFolder, company: true, release, errors: console.error };
const sandbox = await startSandbox(options).catch((error) => {
  if (error.code !== 'EADDRINUSE') throw error;
  console.error(`Port ${port} is taken. Choose another one: PORT=${port + 1} npm start`);
  process.exit(1);
});
console.log(`
  Morvaine      ${sandbox.url}
  sign in with  player@morvaine.test / morvaine
  on a phone    ${sandbox.url}/?phone=android  (or ios, amazon-fireos)
  your mail     ${sandbox.url}/sandbox/mail
`);
if (version) console.log(`  Phones take release ${version}.\n`);

let building = Promise.resolve();
watchFolder(`${root}/src`, () => {
  building = building.then(rebuild);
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
