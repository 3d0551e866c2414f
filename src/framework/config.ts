/*
 * Keeps the settings in one record and answers dotted keys by walking down through it. Blocks are
 * stored under names ending in `_settings`, which readers leave out. It also derives the target
 * from the phone each time it is asked.
 */
import { phone } from '../phone';
import type { ConfigService, LogService, Target } from './types';

type Settings = Record<string, unknown>;

const TARGETS = ['ios', 'android', 'amazon-fireos'] as const;

export class Config implements ConfigService {
  private values: Settings = {};

  constructor(private readonly framework: LogService) {}

  /** Takes the record itself: what is set later shows in it too. */
  loadConfigValues(values: object): void {
    this.values = values as Settings;
    this.framework.log(`Config :: Loading config values version ${this.values.version}`);
  }

  config(key: string) {
    const [first = '', ...members] = key.split('.');
    // 'framework.hosts.game' walks `framework_settings`, `hosts`, `game`, while a key without a
    // dot, such as 'version', is used as it stands.
    const path = members.length > 0 ? [`${first}_settings`, ...members] : [first];
    // `header.` names the whole block.
    if (path.at(-1) === '') path.pop();
    let found: unknown = this.values;
    for (const name of path) {
      // `hasOwn` keeps inherited names from being found.
      if (typeof found !== 'object' || found === null || !Object.hasOwn(found, name)) return false;
      found = (found as Settings)[name];
    }
    return shallowCopy(found);
  }

  allConfig(): Settings {
    return { ...this.values };
  }

  setConfig(key: string, value: unknown): void {
    this.values[key] = value;
  }

  extendConfigValues(values: object): void {
    Object.assign(this.values, values);
  }

  currentTarget(): Target {
    const platform = phone.device?.platform.toLowerCase();
    const target = TARGETS.find((name) => name === platform) ?? 'web';
    // Fire OS devices may report Android; the Amazon store tells them apart.
    return target === 'android' && phone.amazonStore ? 'amazon-fireos' : target;
  }

  isNativeApp(): boolean {
    return this.currentTarget() !== 'web';
  }
}

// biome-ignore lint/suspicious/noExplicitAny: the reader names the type it expects
function shallowCopy(value: unknown): any {
  // Only the outermost level is copied; nested objects are still the stored ones.
  if (Array.isArray(value)) return [...value];
  return typeof value === 'object' && value !== null ? { ...value } : value;
}
