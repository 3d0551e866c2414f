import { existsSync } from 'node:fs';
import { cp, readdir, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { root } from '../build';
import { givenFolder } from './files';
import { mend } from './mends';
import { type PhoneName, type PlugIn, plugIns } from './plugins';
import { type Platform, type PlugInInfo, PluginInfo } from './shell';

export interface GatheredPlugIn {
  info: PlugInInfo;
  variables: Record<string, string>;
}

/** When a plug-in may have scripts of its own run. */
const moments = ['plugin_install', 'plugin_add', 'prepare'].flatMap((step) => [
  `before_${step}`,
  `after_${step}`,
]);

const hasScripts = (info: PlugInInfo, platform: Platform): boolean =>
  moments.some((moment) => info.getHookScripts(moment, [platform]).length > 0);

/** A phone's plug-ins with all that they ask for. Those to be mended are copied to `folder` before. */
export async function gatherPlugIns(
  phone: PhoneName,
  platform: Platform,
  folder: string,
): Promise<GatheredPlugIn[]> {
  const chosen = Object.entries(plugIns).filter(([, { phones }]) => !phones || phones.includes(phone));
  const known = chosen.map(async ([name, plugIn]) => {
    const info = new PluginInfo(await mended(name, plugIn, join(folder, name)));
    if (hasScripts(info, platform) && !plugIn.hasScripts) {
      throw new Error(`${name} leaves work to scripts that nobody runs`);
    }
    return { info, variables: variablesOf(info, platform, plugIn.variables) };
  });
  const given = (await givenPlugIns(phone)).map((place) => {
    const info = new PluginInfo(place);
    if (hasScripts(info, platform)) console.warn(`${info.id} has scripts of its own, which aren't run`);
    return { info, variables: variablesOf(info, platform) };
  });
  const gathered = [...(await Promise.all(known)), ...given];
  const ids = gathered.map(({ info }) => info.id);
  for (const { info } of gathered) {
    const missing = info.getDependencies(platform).find(({ id }) => !ids.includes(id));
    if (missing) throw new Error(`${info.id} needs ${missing.id}`);
  }
  return gathered;
}

/** Those that no package has, each in a folder of its own. */
export async function givenPlugIns(phone: PhoneName): Promise<string[]> {
  const folder = join(givenFolder, phone);
  const names = await readdir(folder).catch(() => []);
  return names.map((name) => join(folder, name)).filter((place) => existsSync(join(place, 'plugin.xml')));
}

async function mended(name: string, { folder, mends }: PlugIn, copy: string): Promise<string> {
  const source = join(root, folder ?? join('node_modules', name));
  if (!mends) return source;
  await rm(copy, { recursive: true, force: true });
  await cp(source, copy, { recursive: true });
  await mend(copy, mends);
  return copy;
}

function variablesOf(info: PlugInInfo, platform: Platform, chosen: Record<string, string> = {}) {
  const asked = Object.entries(info.getPreferences(platform));
  return Object.fromEntries(
    asked.map(([name, usual]) => {
      const value = chosen[name] ?? usual;
      if (value === null) {
        throw new Error(`${info.id} asks for ${name}: its plugin.xml takes it as the preference's default`);
      }
      return [name, value];
    }),
  );
}
