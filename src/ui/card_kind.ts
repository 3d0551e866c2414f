import type { EventName } from '../events';
import type { EventData, Reply } from '../framework/types';
import type { Markup } from './markup';

/**
 * One kind of card: an object in a file of its own, beside the screens it belongs to. The layer that shows it
 * places, loads, binds and closes it, and knows no kind by name.
 */
// biome-ignore lint/suspicious/noExplicitAny: each kind names the types of its own data
export interface CardKind<Data = any, Answer = any> {
  /** Its name among the screens that the analytics count. */
  analytics?: string;
  /** Classes that place the card, where the layer's usual ones don't fit. */
  place?: string | ((data: Data) => string | undefined);
  /** An inline card that covers the header too. */
  whole_page?: true;
  /** Its name among the screens, where the frame around it follows that. */
  context?: string;
  /** The control that a back press stands for, where it's none that cards of all kinds have. */
  way_out?: string;
  /** It may come without a way out, and holds the player then. */
  holds?: true;
  /** Holds the full-screen layer: whatever else is asked for waits until this card is closed. */
  locks?: true;
  /** It belongs to no screen, and stays on top when another one opens. */
  lasting?: true;

  /** The request that it can't be drawn without. It waits its turn; when it fails, the card closes itself. */
  load?(data: Data): Promise<Reply<Answer>>;
  /** After a lost answer: renews what a card shows that opened without a request. */
  reload?(): Promise<unknown>;
  /**
   * It stays while nobody knows whether something was done: it offers nothing, or shows that once it's asked for anew. Any
   * other closes.
   */
  outlasts_doubt?: true;
  /** The card's content: a filled template, or another view's element. With nothing to show it closes itself. */
  draw(card: Card<Data, Answer>): Markup | Element | false;
  /** What is left to do once the content is on the page. */
  drawn?(card: Card<Data, Answer>): void;
  /** Runs once it has gone, however the player has left it. */
  over?(): void;
  /** As in a view's table: `'click #bb_buy': (card) => ...`. Kinds that share controls share such a record. */
  taps?: Record<string, (card: Card<Data, Answer>, control: HTMLElement) => unknown>;

  /** Events of the app that it answers, whether or not its card is open. */
  follows?: { [event in EventName]?: (data: EventData) => void };
  /** Operations that other screens call on the layer's view. */
  // biome-ignore lint/suspicious/noExplicitAny: each operation names its own arguments
  lends?: Record<string, (...args: any[]) => unknown>;
}

/** A card that was opened, as its kind sees it. */
// biome-ignore lint/suspicious/noExplicitAny: each kind names the types of its own data
export interface Card<Data = any, Answer = any> {
  readonly data: Data;
  readonly answer: Answer;
  readonly element: HTMLElement;
  /** False once it was closed, replaced, or cleared away with its screen. */
  readonly open: boolean;
  /** Does nothing when the card isn't open any more. */
  close(silent?: boolean): void;
}
