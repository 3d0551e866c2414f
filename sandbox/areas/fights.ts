import { text } from '../form';
import type { Player } from '../world/player';
import type { World } from '../world/world';
import type { Actions, PlayerAsk } from './area';

const BOUNTY = { price: 5000, stamina: 1 };

/** Others within reach, nearest in level first. */
const opponents = ({ players }: World, { id, level }: Player): Player[] =>
  players
    .filter((other) => other.id !== id && other.character)
    .sort((a, b) => Math.abs(a.level - level) - Math.abs(b.level - level))
    .slice(0, 10);

export const fightActions: Actions<PlayerAsk> = {
  load_battle_list: ({ world, player, form }) => ({
    type: 'battle',
    battle: opponents(world, player).map((other) => ({
      u_id: other.id,
      name: other.name,
      lvl: other.level,
      online: world.isOnline(other),
      hp_prog: Math.floor((other.health.value * 100) / other.health.max),
      ally: other.allies.length,
      act: true,
      battle: true,
    })),
    stamina_boost: Number(text(form.stamina_boost)) || 1,
    count: player.allies.length,
  }),

  load_bosses_new: ({ args: [type = 'coop'] }) => ({
    bosses: [],
    init_type: type,
    active_count: { coop: { count: 0, can_start: true }, raid: { count: 0, event: true } },
  }),

  /** The last segment tells a quote (0) from the deed (1). */
  do_add_to_hitlist_target({ world, player, args: [id, commit] }) {
    const target = world.player(id);
    if (!target) return { response: { txn: false, msg: 'Nobody of that name is left.' } };
    const card = {
      bounty_list_label: 'Hitlist',
      bounty_list_label_title: 'HITLIST',
      bounty_list_label_inline: 'hitlist',
      bounty_label: 'bounty',
      stamina: BOUNTY.stamina,
      cost: BOUNTY.price,
    };
    if (commit !== '1') return { profile: { u_id: target.id, name: target.name }, response: card };
    if (player.cash < BOUNTY.price)
      return { response: { ...card, txn: false, msg: "You can't afford that." } };
    if (!player.stamina.spend(BOUNTY.stamina)) {
      return { response: { ...card, txn: false, msg: 'You need more stamina.' } };
    }
    player.cash -= BOUNTY.price;
    return { response: { ...card, txn: true, msg: `${target.name} is on the hitlist.` } };
  },
};
