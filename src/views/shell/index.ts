import { FooterView } from './footer/footer_view';
import { gamer_points } from './goals/gamer_points';
import { HeaderModel } from './header/header_model';
import { HeaderView } from './header/header_view';
import { warning_modal } from './header/warning_modal';

export const shellClasses = { FooterView, HeaderModel, HeaderView };
export const shellViews = { footer: 'FooterView', header: 'HeaderView' } as const;
/** Inline cards that the shell's screens open. */
export const shellCards = { gamer_points, warning_modal };
