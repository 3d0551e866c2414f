import type { Draw } from './render';

export const screens: Record<string, (draw: Draw) => string> = {
  frame: (draw) => draw('wrapper'),
};
