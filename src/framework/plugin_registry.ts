/*
 * Keeps plugins by key and logs each access; registering a key again replaces its value.
 */
import type { LogService } from './types';

export class PluginRegistry {
  private plugins = new Map<string, unknown>();

  constructor(private readonly framework: LogService) {}

  registerPlugin(key: string, value: unknown): void {
    this.framework.log(`PluginRegistry :: Registering plugin with key [${key}]`);
    this.plugins.set(key, value);
  }

  getPlugin(key: string): unknown {
    this.framework.log(`PluginRegistry :: Fetching plugin with key [${key}]`);
    // Gives `undefined` for an unknown key, but also for a plugin registered as `undefined`;
    // `pluginExists` tells them apart.
    return this.plugins.get(key);
  }

  pluginExists(key: string): boolean {
    const found = this.plugins.has(key);
    this.framework.log(`PluginRegistry :: Plugin with key ${key} was ${found ? 'found' : 'not found'}`);
    return found;
  }
}
