import type { Count, Maybe, Nothing, PlainText } from './values';

/** The match server of the battle royale is a Socket.IO endpoint of its own. Its times are in milliseconds. */

/** The server minds whether it's a number or a text. */
export type Id = Count;

export type GearType = 'weapon' | 'armor';

export interface MatchGear {
  id: Id;
  type: GearType;
  name: PlainText;
  image: string;
  /** How hard it hits, or how much it holds back. */
  strength: number;
  /** 1 bronze, 2 silver, 3 gold. */
  quality: number;
  /** 0 is broken. */
  durabilityPercent: number;
}

/** It runs for so many seconds. */
export interface Vehicle {
  name?: PlainText;
  image?: string;
  runDuration?: number;
}

/** 1 out of reach, 2 getting over it; anything else: ready to run. */
export interface Evading {
  state: number;
  timeRemaining?: number;
}

export interface Inventory {
  weapons?: Maybe<MatchGear[]>;
  armor?: Maybe<MatchGear[]>;
  weaponCapacity?: number;
  armorCapacity?: number;
  /** Null for empty hands. Left out, what the player had stays. */
  currentWeapon?: MatchGear | null;
  currentArmor?: MatchGear | null;
  currentVehicle?: Maybe<Vehicle>;
  evading?: Maybe<Evading>;
}

export interface MatchPlayer {
  id: Id;
  gameId?: Id;
  health: number;
  maxHealth: number;
  vitality: number;
  maxVitality: number;
  medkitCount: number;
  vitalityBoost: number;
  /** Until a change brings them, nothing of it keeps the player from buying. */
  medKitsPurchased?: number;
  medkitPurchaseCap?: number;
  /** How many vitality boosts can be carried. */
  vitalityCap?: number;
  lootchestCount?: number;
  /** One for each kill. */
  killedPlayerData?: unknown[];
  /** Who has hit the player. */
  rivalList?: Id[];
  inventory?: Inventory;
}

export interface MatchTarget {
  id: Id;
  health: number;
  healthPercent: number;
  /** A thing to smash. It joins the list in the middle of a match. */
  isPinata: boolean;
  isEvading: boolean;
}

/** How many are left of how many. */
interface Headcount {
  activePlayers: number;
  totalPlayers: number;
}

export interface MatchState {
  player: MatchPlayer;
  fightList: Headcount & {
    targets: MatchTarget[];
    /** The number in each one's name, by id. */
    targetsNumHash?: Record<string, number>;
  };
  startTimeRemaining?: number;
}

/** What isn't as it was. Its parts count in the order in which they come. */
export interface MatchDiff {
  player?: Partial<MatchPlayer> | null;
  targets?: MatchTarget[] | null;
  /** The prize pool, in credits. */
  pool?: number | null;
}

export interface MatchKill {
  id: Id;
  isPinata: boolean;
  rewards?: { items?: unknown[]; medkits?: number; lootchests?: number };
}

/** What the server says. */
export interface MatchNews {
  mounted(): void;
  authUserResponse(): void;
  updateSrResponse(): void;
  getGamePlayerResponse(player: { id: Id; gameId?: Id }): void;
  getGameStateResponse(state: MatchState): void;
  gameStateDiff(diff: MatchDiff): void;
  /** The player has killed somebody. */
  playerKilledResponse(kill: MatchKill): void;
  /** Anybody has fallen. */
  targetKilledResponse(left: Headcount): void;
  /** Words for the player. */
  gameError(said: { gameId: Id; message: PlainText }): void;
  /** It may be bought: the game server takes the price. */
  medkitPurchaseInitResponse(): void;
  vitalityPurchaseInitResponse(): void;
  itemLockResponse(item: Id): void;
  /** The match is over for the player: the game server tells how it ended. */
  gameOverResponse(match: { gameId: Id }): void;
  /** The line is closed for good. */
  kill_connection(match: { gameId: Id }): void;
}

export type NewsData<Name extends keyof MatchNews> = Parameters<MatchNews[Name]>[0];

/** What the client says. Each message carries the player's credential before its data. */
export interface MatchOrders {
  auth_user(sr: string, same: string): void;
  /** A purchase has brought another credential. */
  update_sr(sr: string, same: string): void;
  getGamePlayer(sr: string, none: Nothing): void;
  getGameState(sr: string, player: Id): void;
  attackPlayer(sr: string, blow: { fromId: Id; targetId: Id }): void;
  runaway(sr: string, none: Nothing): void;
  useMedkitBoost(sr: string, none: Nothing): void;
  useVitalityBoost(sr: string, none: Nothing): void;
  equipItem(sr: string, gear: { itemId: Id }): void;
  canPlayerBuyMedkit(sr: string, none: Nothing): void;
  canPlayerBuyVitalityBoost(sr: string, none: Nothing): void;
  initRepairItem(sr: string, gear: { itemId: Id }): void;
  /** Leaves the match alive. */
  disconnectSocket(sr: string, none: Nothing): void;
  /** Leaves it after the end. */
  leave_game(sr: string, none: Nothing): void;
}

export type OrderData<Name extends keyof MatchOrders> = Parameters<MatchOrders[Name]>[1];
