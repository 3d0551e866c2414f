import type { Settings } from '../../../contract/account';
import { listOf } from '../../../plugins/given';

export type Tab = 'audio' | 'general' | 'fight';

/** The audio block of the player's settings on this device. Volumes go from 0 to 1. */
export interface AudioSettings {
  music?: unknown;
  snd_fx?: unknown;
  music_volume?: number;
  snd_fx_volume?: number;
}

/** The server knows them by their place here. */
const LOADOUTS = ['Loadout A', 'Loadout B', 'Loadout C'];

interface Circumstances {
  audio?: AudioSettings;
  medic: boolean;
  /** A browser has no sounds of its own to set. */
  onWeb: boolean;
}

/** What the settings card shows. */
export function settingsPage(
  { user_loadouts, email_update, msg, subscribed, has_email, first_name, email }: Settings,
  { audio = {}, medic, onWeb }: Circumstances,
) {
  return {
    has_audio: !onWeb,
    music: audio.music === true,
    snd_fx: audio.snd_fx === true,
    music_level: level(audio.music_volume),
    sfx_level: level(audio.snd_fx_volume),

    first_name,
    email,
    has_email,
    subscribed,
    note: email_update && msg,

    medic,
    loadouts: loadouts(user_loadouts),
  };
}

/** Sliders go from 0 to 10. */
const level = (volume = 0): number => Math.round(volume * 10);

/** One of them is always used: where none is marked, the first. */
function loadouts(known: Settings['user_loadouts']) {
  const list = listOf(known);
  const used = Math.max(
    0,
    list.findIndex(({ active }) => active),
  );
  return list.map(({ name, attack, defense }, index) => ({
    name,
    attack,
    defense,
    slot: LOADOUTS.indexOf(name),
    active: index === used,
  }));
}
