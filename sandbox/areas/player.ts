import { text } from '../form';
import { characterData, findClass } from '../world/characters';
import { addTo } from '../world/counts';
import { items, pictureOf } from '../world/goods';
import { arm } from '../world/loadouts';
import { leaveStage } from '../world/tutorial';
import { bringNews } from '../world/visits';
import { answering } from './answering';
import type { PlayerAsk } from './area';
import { profileOf } from './profiles';

export const playerActions = answering<PlayerAsk>()({
  load_user({ player, picture }) {
    const { isNew } = player;
    player.isNew = false;
    return {
      new_install: isNew,
      char_data: characterData(player.character, picture),
      ...(isNew && { network_updates: true }),
    };
  },

  // The record itself comes with every answer.
  refresh_user: () => ({}),

  get_polled_data({ world, player }) {
    if (player.newsAreDue()) bringNews(world, player);
    return { notifications: player.notifications, encoded_handshake: player.handshake };
  },

  clear_news_count({ player, form }) {
    player.notifications = { ...player.notifications, [`${text(form.key)}_count`]: 0 };
    return { notifications: player.notifications };
  },

  save_gated_unlocked_state({ player, form }) {
    player.seenFeatures = JSON.parse(text(form.locked_states));
    return {};
  },

  /** Whether a player's points went to little use so far. */
  check_skill_balance: ({ player }) => ({
    low_fight: player.attack + player.defense < player.level * 2,
    low_hp: player.health.max < player.level * 3,
  }),

  load_char_select: ({ player, picture }) => ({ char_data: characterData(player.character, picture) }),

  ftue_stage_update_trigger({ player, args }) {
    leaveStage(player, args[0]);
    return {};
  },

  get_npp_rewards({ player, picture }) {
    if (!player.packWaits) return {};
    player.packWaits = false;
    const pack = items.slice(0, 3);
    for (const { id } of pack) addTo(player.items, id);
    return {
      npp_rewards: pack.map((item) => ({
        src: picture(pictureOf(item)),
        name: item.name,
        att: item.attack,
        def: item.defense,
      })),
    };
  },

  do_char_select(ask) {
    const { player, args } = ask;
    const chosen = findClass(args[0]);
    if (!chosen) return { txn: false, msg: 'Nobody answers to that name.' };
    if (!player.character) player.items.set('1', 1);
    arm(player, '1', '');
    player.character = chosen.id;
    leaveStage(player, 'char_select');
    return { txn: true, ...profileOf(player, ask) };
  },
});
