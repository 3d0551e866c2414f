import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { join, relative } from 'node:path';
import { AppConfig } from '../../src/app/config/app_config';
import { buildFolder, root } from '../build';
import { filesBelow } from '../tree';
import { nameGradle, writeMainActivity } from './android_studio';
import { configXml } from './config_xml';
import { gatherFiles } from './files';
import { type GatheredPlugIn, gatherPlugIns } from './gather_plugins';
import { mend, shellMends } from './mends';
import { drawPictures, picturesFolder } from './pictures';
import type { PhoneName } from './plugins';
import { ConfigParser, type Platform, type ShellProject, shellOf, shellVersion, silence } from './shell';
import { dropStrayFiles, removePods, writePods, writeSceneDelegate } from './xcode';

export const phones: Record<PhoneName, { platform: Platform; page: string }> = {
  android: { platform: 'android', page: 'app/src/main/assets/www' },
  amazon: { platform: 'android', page: 'app/src/main/assets/www' },
  ios: { platform: 'ios', page: 'www' },
};

interface Places {
  /** Where the projects stand, each under its phone's name. */
  folder: string;
  /** The built page. */
  page: string;
}

/** Lays out the projects of these phones, for Android Studio and Xcode. */
export async function layOut(names: PhoneName[], places: Partial<Places> = {}): Promise<void> {
  const { folder = join(root, 'build/phone'), page = buildFolder } = places;
  await drawPictures();
  await mkdir(folder, { recursive: true });
  // The shells' tools are CommonJS, also what they put into a project.
  await writeFile(join(folder, 'package.json'), '{}');
  await Promise.all(names.map((name) => layOutOne(name, { folder, page })));
}

/**
 * A project that stands gets the new page and description, and keeps what its owner chose in it, such as who signs
 * the app. It is made anew when the app's id, its plug-ins or their keys have changed.
 */
async function layOutOne(phone: PhoneName, { folder, page }: Places): Promise<void> {
  const { platform } = phones[phone];
  const project = join(folder, phone);
  const parts = join(folder, 'parts', phone);
  await mkdir(parts, { recursive: true });

  const files = await gatherFiles(phone, join(parts, 'files'));
  const config = join(parts, 'config.xml');
  const description = configXml(phone, buildNumber(), {
    pictures: fromRoot(picturesFolder),
    files: files.map(({ source, target }) => ({ source: fromRoot(source), target })),
  });
  await writeFile(config, description);

  const plugIns = await gatherPlugIns(phone, platform, join(parts, 'plugins'));
  const madeOf = await digest(platform, plugIns);
  const note = join(project, 'made_of.txt');
  const before = await readFile(note, 'utf8').catch(() => '');
  if (before !== madeOf) {
    await moveAside(project);
    await create(platform, project, config, plugIns);
    await writeFile(note, madeOf);
  }
  if (platform === 'ios') await removePods(project);
  await open(platform, project).prepare({
    root,
    projectConfig: new ConfigParser(config),
    locations: { www: page, rootConfigXml: config },
  });
  if (platform === 'ios') {
    await writePods(project, plugIns);
    await writeSceneDelegate(project);
  } else {
    await writeMainActivity(project);
  }
}

/** A key to sign with may lie in it, of which there is no other copy. */
async function moveAside(project: string): Promise<void> {
  if (!existsSync(project)) return;
  const aside = `${project}-until-${new Date().toISOString().slice(0, 19).replaceAll(':', '-')}`;
  await rename(project, aside);
  console.log(
    `${fromRoot(project)} is made anew. All that you had in it, such as a key, is in ${fromRoot(aside)}`,
  );
}

const fromRoot = (path: string): string => relative(root, path);

/** A phone keeps the content that it runs until the build's number changes. So each laying out has its own. */
const buildNumber = (): number => Math.floor((Date.now() - Date.UTC(2020, 0)) / 1000);

/** What lies in a plug-in's folder and gets into no project, such as `.DS_Store` and `.git`. */
const BESIDE = /(^|[\\/])(\.|node_modules[\\/])|\.md$/i;

/** Tells whether a project is still made of the same parts. */
async function digest(platform: Platform, plugIns: GatheredPlugIn[]): Promise<string> {
  const keys = plugIns.map(({ variables }) => variables);
  const parts = [AppConfig.id, shellVersion(platform), shellMends[platform], keys];
  const hash = createHash('sha256').update(JSON.stringify(parts));
  for (const { info } of plugIns) {
    for (const file of await filesBelow(info.dir, '')) {
      const name = relative(info.dir, file);
      if (!BESIDE.test(name)) hash.update(name).update(await readFile(file));
    }
  }
  return hash.digest('hex');
}

const open = (platform: Platform, project: string): ShellProject =>
  new (shellOf(platform))(platform, project, silence);

async function create(platform: Platform, project: string, config: string, plugIns: GatheredPlugIn[]) {
  await shellOf(platform).createPlatform(project, new ConfigParser(config), {}, silence);
  await mend(project, shellMends[platform]);
  await (platform === 'ios' ? dropStrayFiles(project) : nameGradle(project));
  const shell = open(platform, project);
  // Otherwise it runs CocoaPods after each plug-in.
  shell.addPodSpecs = () => {};
  for (const { info, variables } of plugIns) {
    await shell.addPlugin(info, { variables, cli_variables: variables, usePlatformWww: true });
  }
}
