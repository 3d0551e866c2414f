import type { Inventory, MatchPlayer } from '../../../contract/royale_match';
import { told } from '../../../plugins/given';

type Kit = Inventory & Required<Omit<Inventory, 'weaponCapacity' | 'armorCapacity'>>;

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
  inventory: news.inventory ? { ...known.inventory, ...told(news.inventory) } : known.inventory,
});
