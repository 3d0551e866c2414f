import {
  armedItems,
  findItem,
  type Item,
  pictureOf,
  squadStrength,
  strengthFrom,
  strengthOf,
} from '../world/goods';
import {
  arm,
  armBest,
  disarmAll,
  isLocked,
  type Measure,
  ownedOf,
  SECOND_WEAPON_LEVEL,
  SLOTS,
} from '../world/loadouts';
import { leaveStage } from '../world/tutorial';
import { answering } from './answering';
import type { PlayerAsk } from './area';

const TYPE_OF: Record<string, string> = { weapons: 'weapon', armor: 'armor', vehicle: 'vehicle' };

function row({ player, picture }: PlayerAsk, item: Item) {
  const { attack, defense } = strengthFrom(player, item);
  return { id: item.id, name: item.name, src: picture(pictureOf(item)), att: attack, def: defense };
}

/** The loadout in use: weapons, gear and the vehicle, each with its places. */
function armBlock(ask: PlayerAsk) {
  const { player, picture } = ask;
  const slots = player.loadouts[player.loadout]!.map((id, index) => {
    const item = findItem(id);
    if (item) return row(ask, item);
    return {
      id: 0,
      name: 'Empty Slot',
      src: picture(`unarmed_${SLOTS[index]}_small.png`),
      att: 0,
      def: 0,
      ...(isLocked(player, index) && {
        name: `Unlocks at level ${SECOND_WEAPON_LEVEL}`,
        type: 'lock' as const,
      }),
    };
  });
  const all = strengthOf(player);
  const squad = squadStrength(player);
  return {
    att: player.attack,
    def: player.defense,
    squad_att: squad.attack,
    squad_def: squad.defense,
    t_att: all.attack,
    t_def: all.defense,
    data: [{ i_data: slots.slice(0, 2) }, { i_data: [slots[2]!] }, { i_data: [slots[3]!] }],
  };
}

const owned = (ask: PlayerAsk, tab: string | undefined) =>
  ownedOf(ask.player, TYPE_OF[tab ?? '']).map((item) => row(ask, item));

const idIn = (segment: string | undefined): string => (segment === '0' ? '' : (segment ?? ''));

export const armingActions = answering<PlayerAsk>()({
  load_arming(ask) {
    leaveStage(ask.player, 'inventory_go_to_arm');
    return { arm: armBlock(ask), loadout_in_use: String(ask.player.loadout) };
  },

  toggle_loadout_and_get_arming_data(ask) {
    const { player, args } = ask;
    const [loadout, tab] = args;
    if (player.loadouts[Number(loadout)]) player.loadout = Number(loadout);
    return { arming_array: { arm: armBlock(ask) }, arming_data: { data: owned(ask, tab) } };
  },

  load_arming_data: (ask) => ({ data: owned(ask, ask.args[0]) }),

  do_arm_item(ask) {
    const { player, args } = ask;
    arm(player, idIn(args[0]), idIn(args[1]));
    if (armedItems(player).some(({ type }) => type === 'vehicle')) leaveStage(player, 'inventory_arm');
    return { arm: armBlock(ask) };
  },

  auto_loadout(ask) {
    const { player, args } = ask;
    if (args[1] === 'true') disarmAll(player);
    else armBest(player, args[0] as Measure);
    return { arm: armBlock(ask) };
  },
});
