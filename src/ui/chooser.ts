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
  /** The sheet's id, and what it says above the steps and below them. */
  id: string;
  title?: string;
  about: Markup;
  more?: Markup;
  /** The ids of its controls, where others know them. */
  ids?: { less?: string; more?: string; value?: string; done?: string; confirm?: string };

  value: number;
  range: Range;
  /** What stands for a value, where that isn't the number itself. */
  words?(value: number): string;
  /** Hears every step. */
  changed(value: number): void;
  /** The way out takes the choice as it stands. */
  done?(): void;
  label?: string;
  /** For a choice that a deed follows at once: the sheet stays until the deed is done. */
  confirm?: { label: string; tap(button: HTMLElement): Promise<unknown> };
  /** A tap on one of several kinds, each a `chooser-kind` with `data-kind`, which has a range of its own. */
  kind?(kind: string): Pick<Choice, 'value' | 'range'>;
  /** What else the sheet answers, as in a view's table. */
  taps?: QorView['events'];
}

/** What was chosen may be more than is left by now: then only the way down is open. */
export const canStep = (value: number, by: number, { min, max }: Range): boolean =>
  by < 0 ? value + by >= min : value + by <= max;

/** Asks for an amount, in a sheet over the screen. The back button takes the choice as it stands. */
export const chooseAmount = (choice: Choice): void => framework.newView('AmountChooserView', choice).render();
