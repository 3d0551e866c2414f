import { gamer_points } from './goals/gamer_points';
import { warning_modal } from './header/warning_modal';

export const shellClasses = {};
export const shellViews = {} as const;
/** Inline cards that the shell's screens open. */
export const shellCards = { gamer_points, warning_modal };
