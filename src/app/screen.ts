import type { Answer } from '../framework/types';
import type { ViewOf } from '../ui/registered';
import type { ContextOptions, Layer } from './models/navigation';

/** How one screen opens. A row says only what is its own; it sleeps until its view is registered. */
// biome-ignore lint/suspicious/noExplicitAny: each row knows the type of its own view
export interface Screen<View = any> {
  /** The key of the view that draws it. */
  view: string;
  /** Its navigation context: the row's own name unless another is given. False: its view sets one. */
  context?: string | false;
  /** The main content unless another layer is named. */
  layer?: Layer;
  context_options?: ContextOptions;
  /** Runs when the context is left. */
  close?(view: View): unknown;

  /** The request that brings it. */
  load?: string | (() => string);
  draw?(view: View, answer: Answer): unknown;
  /** The answers that show this screen, whoever asked for them. The first row that claims one gets it. */
  claims?(answer: Answer): boolean;
  /** Opens a screen whose view asks the server by itself. */
  open?(view: View, data?: object): unknown;

  /** How a back step returns to it, where that is another way. */
  back?(view: View): unknown;
  /** False: a back step to it leads home. */
  returnable?(): boolean;
}

/** A row of the table, with the operations checked against its view once that is built. */
export const screen = <K extends string>(view: K, row: Omit<Screen<ViewOf<K>>, 'view'>): Screen => ({
  view,
  ...row,
});
