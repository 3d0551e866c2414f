import type { Count } from '../contract/values';

export type { Count };

export const isNumeric = (value: unknown): value is number | string =>
  (typeof value === 'number' || (typeof value === 'string' && value.trim() !== '')) &&
  Number.isFinite(Number(value));

/** The whole number that a value begins with. */
export function integer(value: unknown): number | undefined {
  const number = Number.parseInt(String(value), 10);
  return Number.isNaN(number) ? undefined : number;
}

/** The number that a figure stands for, also one in groups of three: "40,000". */
export function figure(value: unknown): number | undefined {
  const plain = String(value ?? '').replaceAll(',', '');
  return isNumeric(plain) ? Number(plain) : undefined;
}

/** Whether there is something to tell of: neither nothing nor 0, which may be a text. */
export const isAmount = (value?: Count): boolean => Boolean(value) && figure(value) !== 0;

/** What is missing counts as nothing. */
export const sum = (...values: unknown[]): number =>
  values.reduce<number>((total, value) => total + (figure(value) ?? 0), 0);

/** For a template, which shows a 0 only as a text. */
export const shown = (value?: Count): string | undefined => (value === undefined ? undefined : String(value));

/** How much of how much, as far as it is known. */
export function outOf(value?: Count, most?: Count): string | undefined {
  return value === undefined || most === undefined ? shown(value) : `${value} / ${most}`;
}

/** What so many things are called, of a text such as "kill|kills". */
export const nounFor = (count: unknown, nouns = ''): string =>
  nouns.split('|').at(Number(count) === 1 ? 0 : -1)!;

/** In whole percents; 0 while there is nothing to reach. */
export const percentOf = (value: number, max: number): number =>
  max > 0 ? Math.round((100 * value) / max) : 0;

/** A badge has room for two digits. */
export const badgeText = (count: number): number | string => (count > 99 ? '99+' : count);
