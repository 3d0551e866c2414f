import type { ActionPath, AnswerTo } from '../contract';
import type { AnyRecord } from '../plugins/record';
import type { ViewKey, ViewOf } from '../ui/registered';

/** How one screen opens. */
// biome-ignore lint/suspicious/noExplicitAny: each row knows the type of its own view
export interface Screen<View = any> {
  /** The key of the view that draws it. */
  view: ViewKey;
  /** Its navigation context: the row's own name unless another is given. False: its view sets one. */
  context?: string | false;
  /**
   * Where it stands: in the game area unless it says otherwise. `fullscreen` does without the footer, `over` lies over
   * the page, as a layer that names its context itself.
   */
  place?: 'fullscreen' | 'over';
  /** False: no back step returns to it. */
  returns?: boolean;
  /** Runs when another screen takes its place. */
  close?(view: View): unknown;

  /** The request that brings it. */
  load?: ActionPath | (() => ActionPath);
  /** The `req_id` of that request, unless whoever opens the screen gives one. */
  req_id?: string;
  draw?(view: View, answer: object): unknown;
  /** The answers that show this screen, whoever asked for them. The first row that claims one gets it. */
  claims?(answer: AnyRecord): boolean;
  /** Opens a screen whose view asks the server by itself. */
  open?(view: View, data?: object): unknown;

  /** How a back step returns to it, where that is another way. */
  back?(view: View): unknown;
  /** False: the way back to it leads home for now. */
  returnable?(): boolean;
}

/** The view's own operations. */
type Named<View, Given> = {
  [K in keyof View]: View[K] extends (given: Given) => unknown ? K : never;
}[keyof View] &
  string;

/** By its name, where that is all there is to say. */
type Operation<View, Given> = Named<View, Given> | ((view: View, given: Given) => unknown);

/** What a row of the table says: only what is its own. */
export interface Row<View, Path extends ActionPath>
  extends Omit<Screen<View>, 'view' | 'load' | 'draw' | 'open' | 'close' | 'back'> {
  load?: Path | (() => Path);
  open?: Operation<View, object | undefined>;
  close?: Operation<View, void>;
  back?: Operation<View, void>;
}

/** What its request brings has to be drawn. Without one, it may draw what it claims. */
type Drawing<View, Path extends ActionPath> = ActionPath extends Path
  ? { draw?: Operation<View, never> }
  : { draw: Operation<View, AnswerTo<Path>> };

function callable<View>(operation: unknown) {
  if (typeof operation !== 'string')
    return operation as ((view: View, given?: object) => unknown) | undefined;
  return (view: View, given?: object) =>
    (view as Record<string, (given?: object) => unknown>)[operation]!(given);
}

export const screen = <K extends ViewKey, Path extends ActionPath>(
  view: K,
  row: Row<ViewOf<K>, Path> & Drawing<ViewOf<K>, Path>,
): Screen => ({
  ...row,
  view,
  draw: callable(row.draw),
  open: callable(row.open),
  close: callable(row.close),
  back: callable(row.back),
});
