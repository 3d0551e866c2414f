import { copyFile, readFile, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { oldest } from '../oldest';
import type { GatheredPlugIn } from './gather_plugins';

/** The template lists two files that lie above a project of its own tools. Here they'd be missing, in red. */
export async function dropStrayFiles(project: string): Promise<void> {
  const path = join(project, 'App.xcodeproj/project.pbxproj');
  const lines = (await readFile(path, 'utf8')).split('\n');
  const strays = lines.flatMap((line) => /^\s*(\w{24}) .* path = \.\.\/\.\.\//.exec(line)?.[1] ?? []);
  const kept = lines.filter((line) => !strays.some((id) => line.includes(id)));
  await writeFile(path, kept.join('\n'));
}

/** The shell's own announces links while no plug-in listens yet. */
export const writeSceneDelegate = (project: string): Promise<void> =>
  copyFile(join(import.meta.dirname, 'SceneDelegate.swift'), join(project, 'App/SceneDelegate.swift'));

const podsFile = (project: string) => join(project, 'Podfile');

/** While this file stands, the shell's tools write their own and run CocoaPods at every turn. */
export const removePods = (project: string): Promise<void> => rm(podsFile(project), { force: true });

/** The libraries that the plug-ins need. The owner has CocoaPods fetch them. */
export async function writePods(project: string, plugIns: GatheredPlugIn[]): Promise<void> {
  await writeFile(podsFile(project), podfile(plugIns));
  for (const kind of ['debug', 'release']) {
    const settings = `#include "Pods/Target Support Files/Pods-App/Pods-App.${kind}.xcconfig"\n`;
    await writeFile(join(project, `pods-${kind}.xcconfig`), settings);
  }
}

function podfile(plugIns: GatheredPlugIn[]): string {
  const pods = plugIns.flatMap(({ info, variables }) =>
    info.getPodSpecs('ios').flatMap(({ libraries }) =>
      Object.values(libraries).map(({ name, spec }) => {
        const version = spec.startsWith('$') ? variables[spec.slice(1)] : spec;
        return `  pod '${name}', '${version}'`;
      }),
    ),
  );
  // Some libraries ask for an iOS so old that today's Xcode can't build for it.
  return `platform :ios, '${oldest.ios}'
use_frameworks!

target 'App' do
  project 'App.xcodeproj'
${pods.join('\n')}
end

post_install do |installer|
  installer.pods_project.targets.each do |target|
    target.build_configurations.each do |configuration|
      configuration.build_settings['IPHONEOS_DEPLOYMENT_TARGET'] = '${oldest.ios}'
    end
  end
end
`;
}
