import { EventEmitter } from 'node:events';
import { createRequire } from 'node:module';

/** The shells' own tools, as far as laying out a project takes them. They come without types. */

export type Platform = 'android' | 'ios';

const require = createRequire(import.meta.url);

export interface PlugInInfo {
  id: string;
  dir: string;
  /** Names of variables, with what they are where nobody says it. */
  getPreferences(platform: string): Record<string, string | null>;
  getDependencies(platform: string): { id: string }[];
  getHookScripts(moment: string, platforms: string[]): unknown[];
  getPodSpecs(platform: string): { libraries: Record<string, { name: string; spec: string }> }[];
}

type Variables = Record<string, string>;

interface Config {
  path: string;
}

export interface ShellProject {
  /** Copies a plug-in's files into the project, and writes its settings. */
  addPlugin(
    plugIn: PlugInInfo,
    options: { variables: Variables; cli_variables: Variables; usePlatformWww: true },
  ): Promise<unknown>;
  /** Called for each plug-in that brings libraries for CocoaPods. */
  addPodSpecs(): void;
  /** Brings the page and the settings of `config.xml` into the project. */
  prepare(game: {
    /** The other paths are read from here. */
    root: string;
    projectConfig: Config;
    locations: { www: string; rootConfigXml: string };
  }): Promise<void>;
}

interface Shell {
  new (platform: string, folder: string, events: EventEmitter): ShellProject;
  createPlatform(folder: string, config: Config, options: object, events: EventEmitter): Promise<unknown>;
}

export const {
  ConfigParser,
  PluginInfo,
}: { ConfigParser: new (path: string) => Config; PluginInfo: new (folder: string) => PlugInInfo } =
  require('cordova-common');

export const shellOf = (platform: Platform): Shell => require(`cordova-${platform}`);

export const shellVersion = (platform: Platform): string =>
  require(`cordova-${platform}/package.json`).version;

/** What the tools tell on the way is for who writes plug-ins. */
export const silence = new EventEmitter();
