import { followLink, gameLinks, type LinkHost } from '../../../app/game_links/follow_link';
import type { ChatPage, ModeTaps } from '../mode';

const hostOf = ({ chat }: ChatPage): LinkHost => ({ room: chat.current_room, leave: () => chat.hardClose() });

/** What lines of rooms and groups have in common. */
export const lineTaps: ModeTaps = {
  [`click ${gameLinks}`](page, link) {
    // The world is too big to meet everybody in it.
    const stranger = link.matches('.bb-profile-link') && page.chat.engine.getRoom() === 'world';
    if (!stranger) followLink(link, hostOf(page));
    return false;
  },
};
