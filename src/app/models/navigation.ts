import type { PagePlace } from '../../ui/place';

/**
 * The place that a screen takes: the game area, between header and footer or without them, or a layer that lies over it
 * and is gone once it was left.
 */
export type Place = 'inline' | 'fullscreen' | 'modal';

/** What a screen shows, where one context stands for many: every faction has its members. */
export interface Subject {
  id: string;
}

/** What a screen says when its context is set. */
export interface ContextOptions {
  /** A back step returns to the screen with this. Another subject is another screen. */
  about?: Subject;
  /** False: no back step returns to it once another screen has taken its place. */
  returns?: boolean;
  /** Runs when another screen takes its place. */
  left?(): void;
}

/** A screen that the player is on, or can go back to. */
export interface ContextEntry extends ContextOptions {
  context: string;
  type: Place;
  /** What it lies in, if it's no page of the game area. */
  layer?: Element;
  /** Where the player has left the page. */
  place?: PagePlace;
}

/** A screen that hasn't named its subject yet may turn out to be either. */
export const isSameScreen = (
  one: Pick<ContextEntry, 'context' | 'about'>,
  other: Pick<ContextEntry, 'context' | 'about'>,
): boolean =>
  one.context === other.context && (!one.about || !other.about || one.about.id === other.about.id);
