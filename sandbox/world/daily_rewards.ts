import { CASES, giveCase } from './cases';
import { addTo } from './counts';
import { itemBy, pictureOf } from './goods';
import type { Player } from './player';

export type Preference = 'energy' | 'stamina' | 'none';

/** How far a player is in the row of days that bring something. */
export interface DailyRewards {
  collected: number;
  /** Today's is collected until then. */
  until: number;
  preference: Preference;
}

/** A thing to turn over, or a whole loot case. */
interface Day {
  item?: { id: string; quantity: number };
  /** For players who'd rather have energy or stamina. */
  points: number;
}

const DAYS: Day[] = [
  { item: { id: '1', quantity: 1 }, points: 5 },
  { item: { id: '3', quantity: 1 }, points: 8 },
  { item: { id: '2', quantity: 1 }, points: 10 },
  { item: { id: '1', quantity: 3 }, points: 12 },
  { item: { id: '2', quantity: 2 }, points: 15 },
  { item: { id: '4', quantity: 1 }, points: 20 },
  { points: 0 },
];

export const LOOT_CASE = CASES.siege;

/** Days begin at midnight, as the players' clocks have it. */
export const midnightAfter = (now: number): number => new Date(now * 1000).setHours(24, 0, 0, 0) / 1000;

export const hasCollected = ({ daily, now }: Player): boolean => now() < daily.until;

/** The day that waits, or the one that was collected today; after the last one the row begins anew. */
export const currentDay = (player: Player): number =>
  (player.daily.collected - Number(hasCollected(player))) % DAYS.length;

const vital = (preference: Preference, points: number) => ({
  name: preference === 'energy' ? 'Energy' : 'Stamina',
  image: `${preference}_icon.png`,
  quantity: points,
});

function contentOf({ item, points }: Day, preference: Preference) {
  if (!item) return { ...LOOT_CASE, quantity: 1 };
  if (preference !== 'none') return vital(preference, points);
  const { name } = itemBy(item.id);
  return { name, image: pictureOf({ name }), quantity: item.quantity };
}

export const daysOf = (player: Player) =>
  DAYS.map((day, index) => ({
    ...contentOf(day, player.daily.preference),
    day: index + 1,
    current: index === currentDay(player),
    collected: index < currentDay(player) || (index === currentDay(player) && hasCollected(player)),
  }));

/** What the next day would bring with another preference. */
export const tomorrowWith = (player: Player, preference: Preference) =>
  contentOf(DAYS[player.daily.collected % DAYS.length]!, preference);

/** Hands today's over. */
export function collectToday(player: Player): Day {
  const day = DAYS[currentDay(player)]!;
  const { preference } = player.daily;
  player.daily.collected += 1;
  player.daily.until = midnightAfter(player.now());
  if (!day.item) giveCase(player, 'siege');
  else if (preference !== 'none') player[preference].gain(day.points);
  else addTo(player.items, day.item.id, day.item.quantity);
  return day;
}
