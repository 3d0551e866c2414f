/*
 * Shows and saves a player's name, email address, newsletter choice, medic switch and loadout,
 * answering most changes with the full settings again.
 */
import { text } from '../form';
import { strengthOf } from '../world/goods';
import type { Player } from '../world/player';
import { answering } from './answering';
import type { PlayerAsk } from './area';

/**
 * The position is the loadout's number, stored on the player and passed to strengthOf, so the
 * order matters.
 */
const LOADOUTS = ['Loadout A', 'Loadout B', 'Loadout C'] as const;

function settingsOf(player: Player) {
  return {
    first_name: player.firstName,
    email: player.email ?? '',
    has_email: Boolean(player.email),
    subscribed: player.subscribed,
    medic_enabled: player.medic,
    user_loadouts: LOADOUTS.map((name, index) => ({
      name,
      active: index === player.loadout,
      ...strengthOf(player, index),
    })),
  };
}

export const settingsActions = answering<PlayerAsk>()({
  get_mobile_settings: ({ player }) => settingsOf(player),

  save_general_settings({ player, form }) {
    const email = text(form.email).trim();
    // An empty address is allowed and removes the stored one. A bad one returns before anything is
    // written, so the name isn't saved either.
    if (email && !email.includes('@')) {
      return { ...settingsOf(player), email_update: false, msg: 'A valid email address is required.' };
    }
    // Compared before the player is changed, or it would never differ.
    const changed = email !== (player.email ?? '');
    player.firstName = text(form.first_name).trim();
    player.email = email || undefined;
    return { ...settingsOf(player), ...(changed && { email_update: true, msg: 'Email address saved.' }) };
  },

  save_fight_settings({ player, args: [loadout, medic] }) {
    // The "in" tests array positions: 0, 1 and 2 pass, while 3, -1 or NaN leave the loadout as it
    // was.
    if (Number(loadout) in LOADOUTS) player.loadout = Number(loadout);
    player.medic = medic === '1';
    return settingsOf(player);
  },

  subscribe_email({ player, form }) {
    const email = text(form.email).trim();
    // Unlike in the general settings, an empty address is refused here.
    if (!email.includes('@')) return { result: false, msg: 'A valid email address is required.' };
    player.email = email;
    player.subscribed = true;
    return { result: true, msg: 'Welcome to the newsletter!' };
  },

  unsubscribe_email({ player }) {
    player.subscribed = false;
    return { result: true, msg: "You won't get any more newsletters." };
  },

  delete_email({ player }) {
    player.email = undefined;
    player.subscribed = false;
    return { result: true, msg: 'Your email address was deleted.' };
  },
});
