const REST = 5000;

/** Whether the list may be asked for another selection. A time that lies ahead was told by a clock set back since. */
export const mayRefresh = (last: number | false, now: number): boolean =>
  last === false || last > now || now - last > REST;
