import { framework } from '../plugins/framework';
import type { QorView } from '../plugins/qor_view';
import type { Markup } from './markup';

/** What can be chosen: from the least to the most, step by step. */
export interface Range {
  min: number;
  max: number;
  step: number;
}

export interface Choice {
  /** The sheet: its element has a `chooser-value`, and buttons `chooser-less`, `chooser-more` and `chooser-done`. */
  sheet: Markup;
  value: number;
  range: Range;
  /** Hears every step. */
  changed(value: number): void;
  done?(): void;
  /** A tap on one of several kinds, each a `chooser-kind` with `data-kind`, which has a range of its own. */
  kind?(kind: string): Pick<Choice, 'value' | 'range'>;
  /** What else the sheet answers, as in a view's table. */
  taps?: QorView['events'];
}

export const canStep = (value: number, by: number, { min, max }: Range): boolean =>
  value + by >= min && value + by <= max;

/** Asks for an amount, in a sheet over the screen. The back button takes the choice as it stands. */
export const chooseAmount = (choice: Choice): void => framework.newView('AmountChooserView', choice).render();
