import type { AssetManager } from './asset_manager';
import type { Config } from './config';
import type { FileSystem } from './file_system';
import type { ModuleLoader } from './module_loader';
import { type RemoteUpdater, releaseSource } from './remote_updater';
import type { Framework } from './types';

interface Services {
  config: Config;
  files: FileSystem;
  assets: AssetManager;
  updater: RemoteUpdater;
  modules: ModuleLoader;
}

/** From the boot configuration to a framework that the app can use. A failed step ends it with its reason. */
export async function startUp(framework: Framework, services: Services, boot: object): Promise<true> {
  const { config, files, assets, updater, modules } = services;
  framework.log('Framework :: qInit');
  config.loadConfigValues(boot);
  if (framework.isFlagSet('active_monitor') || framework.config('framework.debug') === true) {
    framework.activeMonitor();
  }
  framework.setActivityIndicator('Checking Connection...');
  await framework.qCheckConnection();
  framework.setActivityIndicator('Initializing, please wait...');
  await files.qInitFileSystem();
  await assets.qLinkAssetFiles(framework.setActivityIndicator);
  framework.setActivityIndicator('Updating Content...');
  // Whatever servers a release names, the page's policy admits those of the shipped copy alone.
  const source = releaseSource(framework);
  adoptLinkedConfig(framework, config);
  await updater.qUpdate(framework.setActivityIndicator, source);
  framework.setActivityIndicator('Loading Game...');
  await modules.qLoadOptionalModules();
  framework.setActivityIndicator();
  framework.setConfig('base_url', framework.config('framework.base_url'));
  return true;
}

/** The app bundle that was just linked brought a configuration of its own, without what the loader found out. */
function adoptLinkedConfig(framework: Framework, config: Config): void {
  const settings: Record<string, unknown> = AppConfig.framework_settings;
  const localServer = framework.config('framework.base_url_local');
  if (localServer && !framework.isNativeApp()) settings.base_url = localServer;
  for (const name of ['local_only', 'build_updated', 'remote_updated']) {
    settings[name] = framework.config(`framework.${name}`);
  }
  config.loadConfigValues(AppConfig);
}
