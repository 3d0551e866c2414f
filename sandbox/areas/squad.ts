import type { Player } from '../world/player';
import { faceOf, type Picture, squadLimit } from '../world/record';
import type { Actions, PlayerAsk } from './area';

const TOP_SLOTS = 6;

const member = (ally: Player, picture: Picture) => ({
  u_id: ally.id,
  name: ally.name,
  lvl: ally.level,
  src: picture(faceOf(ally)),
});

export const squadActions: Actions<PlayerAsk> = {
  load_clan_new({ world, player, picture }) {
    const known = new Set([player, ...player.allies]);
    return {
      clan: true,
      clan_count: player.allies.length + player.hired,
      friend_count: player.allies.length,
      friend_max: squadLimit(player),
      hired_count: player.hired,
      hired_max: squadLimit(player),
      max: squadLimit(player),
      generals: [],
      targets: world.players
        .filter((other) => other.character && !known.has(other))
        .map((other) => ({ id: other.id, ...member(other, picture), fb: false })),
    };
  },

  load_squad({ player, picture }) {
    const top = player.allies.slice(0, TOP_SLOTS).map((ally) => {
      const { src, ...rest } = member(ally, picture);
      return { ...rest, csrc: src };
    });
    const free = Array.from({ length: TOP_SLOTS - top.length }, () => ({ empty: true }));
    return {
      top_alliance: [...top, ...free],
      alliance: player.allies.map((ally, index) => ({ ...member(ally, picture), in_top: index < TOP_SLOTS })),
      p_max: 1,
      p_curr: 1,
      count: player.allies.length,
    };
  },

  load_social_new({ world, player, picture }) {
    return {
      social: player.allies.map((ally, index) => ({
        u_id: ally.id,
        alias: ally.name,
        ts: world.now() - (index + 1) * 1260,
        msg: `reached level ${ally.level}.`,
        event: 'level_up',
        u_img_src: picture(faceOf(ally)),
      })),
      filter_events: ['all'],
      notifications: player.notifications,
    };
  },
};
