/*
 * Builds plain answers from a running match without changing it. The widest, stateRecord, nests
 * playerRecord for the one who asks and adds a targetRecord for each other one still in the match,
 * with the totals from countRecord. Where a record is checked with satisfies, a missing or
 * misspelt field fails to compile. Pictures come from a function that the caller hands in.
 */
import type { MatchGear, MatchPlayer, MatchState, MatchTarget } from '../../src/contract/royale_match';
import { pictureOf } from '../world/goods';
import type { Picture } from '../world/record';
import { BAG, type Fighter } from './fighter';
import type { Gear } from './gear';
import { type Match, MOST_BOOSTS, MOST_MEDKITS } from './match';

/** What the match's server says, as the client reads it. */

const itemRecord = ({ durability, ...item }: Gear, picture: Picture) =>
  ({ ...item, image: picture(pictureOf(item)), durabilityPercent: durability }) satisfies MatchGear;

/**
 * Victims are found by comparing killer with this very object, so a copy of the fighter would have
 * none. An empty hand becomes null, which JSON keeps, where undefined would drop the field.
 */
export function playerRecord(match: Match, fighter: Fighter, picture: Picture) {
  const { bags, held, vehicle } = fighter;
  const all = (items: Gear[]) => items.map((item) => itemRecord(item, picture));
  const one = (item?: Gear) => (item ? itemRecord(item, picture) : null);
  return {
    id: fighter.id,
    gameId: match.id,
    health: fighter.health,
    maxHealth: fighter.maxHealth,
    vitality: fighter.vitality,
    maxVitality: 100,
    medkitCount: fighter.medkits,
    vitalityBoost: fighter.boosts,
    medKitsPurchased: fighter.medkitsBought,
    medkitPurchaseCap: MOST_MEDKITS,
    vitalityCap: MOST_BOOSTS,
    lootchestCount: fighter.cases,
    killedPlayerData: match.fighters
      .filter(({ killer }) => killer === fighter)
      .map(({ id, number }) => ({ id, number })),
    rivalList: [...fighter.foes].map(({ id }) => id),
    inventory: {
      weapons: all(bags.weapon),
      armor: all(bags.armor),
      weaponCapacity: BAG,
      armorCapacity: BAG,
      currentWeapon: one(held.weapon),
      currentArmor: one(held.armor),
      currentVehicle: {
        name: vehicle.name,
        image: picture(pictureOf(vehicle)),
        runDuration: vehicle.seconds,
      },
      evading: match.evading(fighter),
    },
  } satisfies MatchPlayer;
}

/**
 * The percentage is rounded up: 1 of 300 gives 0.33 and so 1, and whoever has health left does not
 * read as 0.
 */
export const targetRecord = (match: Match, fighter: Fighter) =>
  ({
    id: fighter.id,
    health: fighter.health,
    healthPercent: Math.ceil((100 * fighter.health) / fighter.maxHealth),
    isPinata: fighter.isPinata,
    isEvading: match.isEvading(fighter),
  }) satisfies MatchTarget;

export function stateRecord(match: Match, fighter: Fighter, picture: Picture) {
  // Pinatas come before fighters. Both targets and targetsNumHash are made from this list, so they
  // cover the same ids.
  const others = [...match.pinatas, ...match.fighters].filter((one) => one.lives && one !== fighter);
  return {
    player: playerRecord(match, fighter, picture),
    fightList: {
      ...countRecord(match),
      targets: others.map((one) => targetRecord(match, one)),
      targetsNumHash: Object.fromEntries(others.map(({ id, number }) => [id, number])),
    },
    startTimeRemaining: Math.max(0, -match.time),
  } satisfies MatchState;
}

export const countRecord = ({ alive, fighters }: Match) => ({
  activePlayers: alive.length,
  totalPlayers: fighters.length,
});
