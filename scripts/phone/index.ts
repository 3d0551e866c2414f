import { relative } from 'node:path';
import deployment from '../../src/app/config/deployment.json' with { type: 'json' };
import { buildChecked, tellStandIns } from '../build';
import { findStandIns } from '../deployment';
import { checkGivenFiles, givenFolder, isGiven, projectFiles } from './files';
import { givenPlugIns } from './gather_plugins';
import { layOut } from './lay_out';
import { findNewerRelease } from './newer_release';
import { findDrawnLogos } from './pictures';

await checkGivenFiles();
await buildChecked();
await layOut(['android', 'amazon', 'ios']);
console.log(`
  build/phone/android   open it in Android Studio
  build/phone/amazon    open it in Android Studio
  build/phone/ios       run \`pod install\` there, then open App.xcworkspace in Xcode
`);

const toCome = projectFiles.flatMap(({ name, until }) =>
  until && !isGiven(name) ? [`${name}: ${until}`] : [],
);
if ((await givenPlugIns('amazon')).length === 0) {
  toCome.push("amazon/: without Amazon's store plug-in the game takes its devices for plain Android");
}
if (toCome.length > 0) {
  console.log(`Still to come into ${relative('', givenFolder)}/ (docs/shipping.md tells from where):`);
  for (const line of toCome) console.log(`  ${line}`);
}
tellStandIns();
const logos = await findDrawnLogos();
if (logos.length > 0) console.log(`src/assets/images/ still has stand-ins: ${logos.join(', ')}`);

if (!deployment.release_key) {
  console.warn('Without a release_key these apps will never take an update over the air (docs/shipping.md).');
}
if (!findStandIns(deployment).includes('game_server')) {
  const warning = await findNewerRelease(deployment.game_server);
  if (warning) console.warn(warning);
}
