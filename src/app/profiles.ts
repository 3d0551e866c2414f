import { path } from '../ui/path';
import { loadedPlayer } from './loaded_player';
import { type OpenOptions, openScreen } from './open_screen';

/** Opens a player's profile: from every name, picture and link. One's own is a screen, another's lies over it. */
export function openProfile(id: string | number | undefined, options: OpenOptions = {}): void {
  const player = loadedPlayer();
  if (!player) return;
  const own = String(player.get('user_id'));
  const shown = String(id || own);
  openScreen(shown === own ? 'profile_view' : 'profile_modal_view', {
    path: path('view_profile', shown),
    ...options,
  });
}
