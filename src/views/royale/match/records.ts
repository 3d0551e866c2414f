/** What the match server says, as far as the screen reads it. Times are in milliseconds. */

export type Id = string | number;

export interface Item {
  id: Id;
  type: GearType;
  name: string;
  image: string;
  strength: number;
  quality: number;
  durabilityPercent: number;
}

export type GearType = 'weapon' | 'armor';

export interface Inventory {
  weapons?: Item[];
  armor?: Item[];
  weaponCapacity?: number;
  armorCapacity?: number;
  currentWeapon?: Item | null;
  currentArmor?: Item | null;
  currentVehicle?: { name: string; image: string; runDuration: number };
  /** 1 out of reach, 2 getting over it; anything else: ready to run. */
  evading?: { state: number; timeRemaining: number };
}

export interface PlayerRecord {
  id: Id;
  gameId?: Id;
  health: number;
  maxHealth: number;
  vitality: number;
  maxVitality: number;
  medkitCount: number;
  vitalityBoost: number;
  medKitsPurchased?: number;
  medkitPurchaseCap?: number;
  vitalityCap?: number;
  lootchestCount?: number;
  killedPlayerData?: unknown[];
  rivalList?: Id[];
  inventory?: Inventory;
}

export interface TargetRecord {
  id: Id;
  health: number;
  healthPercent: number;
  isPinata?: boolean;
  isEvading?: boolean;
}

export interface StateRecord {
  player: PlayerRecord;
  fightList: {
    activePlayers: number;
    totalPlayers: number;
    targets: TargetRecord[];
    targetsNumHash?: Record<string, number>;
  };
  startTimeRemaining: number;
}

export interface DiffRecord {
  player?: PlayerRecord;
  targets?: TargetRecord[];
  pool?: number;
}

export interface KillRecord {
  id: Id;
  isPinata?: boolean;
  rewards?: { items?: unknown[]; medkits?: number; lootchests?: number };
}

export interface Costs {
  medkit?: number;
  medkit_buy?: number;
  vitality?: number;
  vitality_buy?: number;
  repair?: number;
  runaway?: number;
}

/** By rank: `{ "1": "1,200", "2": "800" }`. */
export type Payouts = Record<string, string>;
