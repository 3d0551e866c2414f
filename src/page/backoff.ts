const FIRST_WAIT = 1000;
const LONGEST_WAIT = 60_000;

/** How long to wait before the page starts anew after so many failures in a row. */
export const waitAfter = (failures: number): number => Math.min(FIRST_WAIT * 2 ** failures, LONGEST_WAIT);
