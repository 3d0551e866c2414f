import { Mistake } from './mistake';

/** Four numbers that phones can count with, written as everybody else would write them. */
export const isVersion = (text: string): boolean => /^(0|[1-9]\d{0,8})(\.(0|[1-9]\d{0,8})){3}$/.test(text);

/** For what somebody has typed. */
export function checkVersion(text: string): void {
  if (isVersion(text)) return;
  throw new Mistake(
    `${text} is no version: it takes four numbers as in 3.17.0.1, without a 0 before them or ten digits`,
  );
}
