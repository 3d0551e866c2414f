import { bridge } from './bridge';
import type { Phone } from './types';

declare global {
  /** Set before any script of the page by the sandbox, which lends a desktop browser a phone. */
  var pretendedPhone: Phone | undefined;
}

export const phone: Phone = globalThis.pretendedPhone ?? bridge;

export type * from './types';
