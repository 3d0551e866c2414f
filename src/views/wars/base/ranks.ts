import { type Count, integer } from '../../../ui/numbers';

const RIBBONS = 3;

export interface Ranked {
  /** 1 to 3: the place has a ribbon of its own. */
  ribbon?: number;
  /** What stands there else: "4", or "4 - 10". */
  places: string;
}

/** Rewards by the last rank that gets them: each row begins where the one before has ended. */
export function rewardPlaces<Row extends { rank: Count }>(rewards: Row[]): (Row & Ranked)[] {
  let next = 1;
  return rewards.map((reward) => {
    const [first, last] = [next, integer(reward.rank) ?? next];
    next = last + 1;
    if (first !== last) return { ...reward, places: `${first} - ${last}` };
    return { ...reward, places: String(last), ...(last <= RIBBONS && { ribbon: last }) };
  });
}

/** The first three of a board, whatever rank they were given. */
export const boardPlaces = <Row extends { rank: Count }>(rows: Row[]): (Row & Ranked)[] =>
  rows.map((row, index) => ({
    ...row,
    places: String(row.rank),
    ...(index < RIBBONS && { ribbon: index + 1 }),
  }));
