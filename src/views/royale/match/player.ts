import type { Evading, Inventory, MatchGear, MatchPlayer, Vehicle } from '../../../contract/royale_match';
import { listOf, some, told } from '../../../plugins/given';

interface Kit extends Inventory {
  weapons: MatchGear[];
  armor: MatchGear[];
  currentWeapon: MatchGear | null;
  currentArmor: MatchGear | null;
  currentVehicle: Vehicle;
  evading: Evading;
}

/** The player as far as the match server has told. */
export type Player = MatchPlayer &
  Required<Pick<MatchPlayer, 'medKitsPurchased' | 'lootchestCount' | 'killedPlayerData' | 'rivalList'>> & {
    inventory: Kit;
  };

/** Of whom nothing is known yet. */
export const stranger: Player = {
  id: '',
  health: 0,
  maxHealth: 0,
  vitality: 0,
  maxVitality: 0,
  medkitCount: 0,
  vitalityBoost: 0,
  medKitsPurchased: 0,
  lootchestCount: 0,
  killedPlayerData: [],
  rivalList: [],
  inventory: {
    weapons: [],
    armor: [],
    currentWeapon: null,
    currentArmor: null,
    currentVehicle: {},
    evading: { state: 0 },
  },
};

/** What the news don't name is still the same. */
export const playerWith = (known: Player, news: Partial<MatchPlayer>): Player => ({
  ...known,
  ...told(news),
  inventory: kitWith({ ...known.inventory, ...told(news.inventory) }),
});

const kitWith = (kit: Inventory & Pick<Kit, 'currentWeapon' | 'currentArmor'>): Kit => ({
  ...kit,
  weapons: listOf(kit.weapons),
  armor: listOf(kit.armor),
  currentVehicle: some(kit.currentVehicle) ?? stranger.inventory.currentVehicle,
  evading: some(kit.evading) ?? stranger.inventory.evading,
});
