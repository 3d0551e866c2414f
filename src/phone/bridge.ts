import type { Phone } from './types';

export const bridge: Phone = {};
