import type { Framework } from '../../framework/types';
import { isRecord } from '../../plugins/record';

type Settings = { [name: string]: unknown };

/** The player's own settings on this device. Keys are dotted: `audio.music`. */
export class SettingsModel {
  framework!: Framework;
  settings_obj: Settings | false = false;

  init(framework: Framework): void {
    this.framework = framework;
    this.settings_obj = framework.getObject<Settings>('settings');
    if (this.settings_obj) return;
    this.settings_obj = framework.config<Settings>('default_game_settings');
    this.store();
  }

  data(): Settings {
    return { ...this.settings_obj };
  }

  /** False when the first part of the key isn't stored. */
  fetch(key: string): unknown {
    const [first = '', ...rest] = key.split('.');
    const settings = this.data();
    if (!(first in settings)) return false;
    const value = rest.reduce(
      (inner: unknown, name) => (isRecord(inner) ? inner[name] : undefined),
      settings[first],
    );
    return isRecord(value) ? { ...value } : value;
  }

  isFeatureEnabled(key: string): boolean {
    return this.fetch(key) === true;
  }

  /** Changes a setting for this run. It never makes a new block. */
  update(key: string, value: unknown): void {
    const [first = '', ...rest] = key.split('.');
    const settings = this.data();
    if (first in settings) this.settings_obj = replaced(settings, [first, ...rest], value);
  }

  updateSetting<T>(key: string, value: T): T {
    this.update(key, value);
    this.store();
    return value;
  }

  toggleSetting(key: string): boolean {
    return this.updateSetting(key, !this.isFeatureEnabled(key));
  }

  private store(): void {
    this.framework.writeObject('settings', this.settings_obj);
  }
}

// The first settings are the configuration's own record, which must keep its values.
function replaced(settings: Settings, [name = '', ...rest]: string[], value: unknown): Settings {
  if (rest.length === 0) return { ...settings, [name]: value };
  const inner = settings[name];
  return isRecord(inner) ? { ...settings, [name]: replaced(inner, rest, value) } : settings;
}
