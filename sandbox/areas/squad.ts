import { text } from '../form';
import { canBoost } from '../world/boosts';
import { TOP_SLOTS, topSquad } from '../world/earnings';
import { canGift } from '../world/gifts';
import type { Player } from '../world/player';
import { faceOf, type Picture, squadLimit } from '../world/record';
import type { Actions, Answer, PlayerAsk } from './area';

const PAGE = 60;

export const member = (ally: Player, picture: Picture) => ({
  u_id: ally.id,
  name: ally.name,
  lvl: ally.level,
  src: picture(faceOf(ally)),
});

/** What the player can do for an ally now. */
const supporter = ({ world, player, picture }: PlayerAsk, ally: Player): Answer => ({
  ...member(ally, picture),
  online: world.isOnline(ally),
  recent_activity: ally.seenAt || ally.joined,
  in_top: topSquad(player).includes(ally),
  in_faction: player.faction !== undefined && ally.faction === player.faction,
  can_gift: canGift(world, player, ally),
  can_en_boost: canBoost(world, player, ally, 1),
  can_stm_boost: canBoost(world, player, ally, 2),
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
    const top = topSquad(player).map((ally) => {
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

  load_support_squad(ask) {
    const { player, args, form } = ask;
    const filter = text(form.mobile_filter);
    const allies = player.allies
      .map((ally) => supporter(ask, ally))
      .filter(
        ({ in_top, in_faction }) => (filter !== 'top' || in_top) && (filter !== 'faction' || in_faction),
      );
    const page = Number(args[0]) || 1;
    return {
      alliance: allies.slice((page - 1) * PAGE, page * PAGE),
      p_curr: page,
      p_max: Math.max(1, Math.ceil(allies.length / PAGE)),
      count: allies.length,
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
