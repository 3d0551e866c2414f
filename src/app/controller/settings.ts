import { framework } from '../../plugins/framework';
import type { SettingsModel } from '../models/settings_model';

const settings = () => framework.fetchObject('settings', 'SettingsModel') as SettingsModel;

export const initializeSettings = (): void => settings().init(framework);

/** A copy of the player's settings on this device. Setting keys are dotted: `audio.music`. */
export const fetchSettings = () => settings().data();

export const toggleSetting = (key: string): boolean => settings().toggleSetting(key);

export const updateSetting = <T>(key: string, value: T): T => settings().updateSetting(key, value);

export const isFeatureEnabled = (key: string): boolean => settings().isFeatureEnabled(key);

export const fetchSetting = (key: string): unknown => settings().fetch(key);
