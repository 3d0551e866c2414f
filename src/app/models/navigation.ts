import type { Callback } from '../../framework/types';

/** The place that a screen takes: the main content, over it, or the whole page. */
export type Layer = 'inline' | 'modal' | 'fullscreen';

/** False says that there is nothing to call. */
export type MaybeCallback = Callback | false;

/** What a screen shows, where one context stands for many: every faction has its members. */
export interface Subject {
  id: string;
}

/** What a screen says when its context is set. Flags count only when exactly true. */
export interface ContextOptions {
  /** Cleans the page instead of running the callback of the context left. */
  clean_up?: boolean;
  dont_trigger_outgoing_cb?: boolean;
  /** Runs when a back step returns to the context left. */
  revert_cb?: MaybeCallback;
  /** A back step returns to the screen with this. Another subject is another screen. */
  about?: Subject;
  /** A back step out of the new context neither cleans the page nor reloads a screen. */
  prevent_redirect?: boolean;
  /** Run in place of the context's callback when it is left for such a layer. */
  inline_cb?: MaybeCallback;
  modal_cb?: MaybeCallback;
  fullscreen_cb?: MaybeCallback;

  // Full screen only:
  /** Exactly false: no back step returns to the new context. */
  revertable?: boolean;
  /** The only contexts from which a back step returns to the new one. */
  revertable_targets?: string[];
  /** Elements that stay on the page when a back step returns to the new context. */
  cleanup_exclusion_ids?: string | string[];
}

/** A context that the player is in, or can go back to. */
export interface ContextEntry {
  context: string;
  type: Layer;
  callback?: Callback;
  revertable: boolean;
  revertable_targets?: string[];
  cleanup_exclusion_ids?: string[];
  revert_cb?: Callback;
  about?: Subject;
}

/** A screen that hasn't named its subject yet may turn out to be either. */
export const isSameScreen = (
  one: Pick<ContextEntry, 'context' | 'about'>,
  other: Pick<ContextEntry, 'context' | 'about'>,
): boolean =>
  one.context === other.context && (!one.about || !other.about || one.about.id === other.about.id);

export function entryFor(
  context: string,
  type: Layer,
  callback: MaybeCallback | undefined,
  { revertable, revertable_targets, cleanup_exclusion_ids: spared, about }: ContextOptions,
): ContextEntry {
  if (type !== 'fullscreen')
    return { context, type, callback: callback || undefined, revertable: type === 'inline', about };
  return {
    context,
    type,
    callback: callback || undefined,
    revertable: revertable !== false,
    revertable_targets,
    about,
    cleanup_exclusion_ids: typeof spared === 'string' ? [spared] : spared,
  };
}
