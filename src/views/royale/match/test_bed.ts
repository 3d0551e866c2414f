import type { Inventory, MatchPlayer } from '../../../contract/royale_match';

export const inventory = (state = 0, timeRemaining = 0): Inventory => ({
  weapons: [],
  armor: [],
  weaponCapacity: 4,
  armorCapacity: 4,
  currentWeapon: null,
  currentArmor: null,
  currentVehicle: { name: 'Jeep', image: '', runDuration: 12 },
  evading: { state, timeRemaining },
});

/** Somebody who has just come into a match. */
export const player = (fields: Partial<MatchPlayer> = {}): MatchPlayer => ({
  id: 'me',
  health: 100,
  maxHealth: 100,
  vitality: 50,
  maxVitality: 50,
  medkitCount: 1,
  vitalityBoost: 1,
  medKitsPurchased: 0,
  medkitPurchaseCap: 5,
  vitalityCap: 3,
  lootchestCount: 0,
  killedPlayerData: [],
  rivalList: [],
  inventory: inventory(),
  ...fields,
});
