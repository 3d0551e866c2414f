import type { Callback, Framework } from '../../framework/types';
import { loadedPlayer } from '../loaded_player';
import { reopenScreen } from '../open_screen';
import { cleanPage, frameFooter, hasFooterButton, labelContext } from './context_frame';
import {
  type ContextEntry,
  type ContextOptions,
  entryFor,
  isSameScreen,
  type Layer,
  type MaybeCallback,
  type Subject,
} from './navigation';

const LOGIN = 'initial_login_view';
const HOME = 'home_view';

/** Knows which screen the player is on, and the way back. */
export class ContextModel {
  framework!: Framework;

  /** The contexts that a back step can return to, the last one on top. */
  context_stack: ContextEntry[] = [];
  redirect_blacklist = new Set<string>();

  /** The current context when the footer has a button for it. */
  footer_highlight_context: string | false = false;

  /** Panels and drop-downs that the back button closes before it leaves the screen, the last one on top. */
  private soft_contexts: { name: string; close?: MaybeCallback }[] = [];

  /** The back step whose screen hasn't come yet: until then, the page shows the one left. */
  private awaited: object | false = false;

  private current: ContextEntry = { context: '', type: 'inline', revertable: true };
  /** The current context's own callbacks, by the layer that it is left for. */
  private incoming: Partial<Record<Layer, Callback>> = {};

  /** False until the first screen names one. */
  get current_context(): string | false {
    return this.current.context || false;
  }

  get current_context_type(): Layer | false {
    return this.current.context ? this.current.type : false;
  }

  get current_context_cb(): Callback | false {
    return this.current.callback || false;
  }

  get current_subject(): Subject | undefined {
    return this.current.about;
  }

  get isReturning(): boolean {
    return this.awaited !== false;
  }

  get current_soft_context(): string | false {
    return this.soft_contexts.at(-1)?.name ?? false;
  }

  init(framework: Framework): void {
    this.framework = framework;
  }

  setInlineContext(name: string, callback?: MaybeCallback, options?: ContextOptions): void {
    this.enter('inline', name, callback, options);
  }

  setModalContext(name: string, callback?: MaybeCallback, options?: ContextOptions): void {
    this.enter('modal', name, callback, options);
  }

  setFullscreenContext(name: string, callback?: MaybeCallback, options?: ContextOptions): void {
    this.enter('fullscreen', name, callback, options);
  }

  setSoftContext(name: string, callback?: MaybeCallback): void {
    // Nobody can press back on an iPhone.
    if (this.framework.currentTarget() === 'ios') return;
    this.resetSoftContext(name);
    this.soft_contexts.push({ name, close: callback });
  }

  resetSoftContext(name?: string): void {
    this.soft_contexts = name ? this.soft_contexts.filter((soft) => soft.name !== name) : [];
  }

  /** The back step: closes what a soft context stands for, else returns to the context before. */
  revertContext(name?: string | false, skipRedirect?: boolean): void {
    const soft = this.soft_contexts.pop();
    if (!soft) this.goBack(name, skipRedirect);
    else if (soft.close) soft.close.execute();
  }

  /** For a modal that was closed: whatever else lies over the page stays. */
  revertModalContext(): void {
    if (this.current_context_type === 'modal') this.goBack();
  }

  /** Starts anew from a screen that nothing lies behind. */
  resetContext(name: string): void {
    this.cleanupDOM();
    this.context_stack = [];
    this.redirect_blacklist.clear();
    this.resetSoftContext();
    this.install({ context: name, type: 'inline', revertable: true });
    this.highlightFooter();
    this.updateFooter();
    this.announce();
  }

  deleteContext(name: string): void {
    this.context_stack = this.context_stack.filter(({ context }) => context !== name);
  }

  isCurrentContext(name: string): boolean {
    return name === this.current_context;
  }

  /** Renames where the player is; nothing else changes. */
  setCurrentContext(name: string): void {
    this.current.context = name;
  }

  cleanupDOM(spared?: string[]): void {
    cleanPage(spared);
  }

  updateFooter(): void {
    frameFooter(this.current.context);
  }

  /** Loads the current context's screen again, and tells whether that can be done. */
  async redirect(): Promise<boolean> {
    if (!loadedPlayer()) return false;
    const step = {};
    this.awaited = step;
    const came = await reopenScreen(this.current.context);
    if (came && this.awaited === step) this.awaited = false;
    this.updateFooter();
    return came;
  }

  private goBack(name?: string | false, skipRedirect?: boolean): void {
    if (name && name !== this.current_context) return;
    const entry = this.popReturnable();
    if (entry) this.returnTo(entry, skipRedirect === true);
    else if (this.current_context !== LOGIN && loadedPlayer()) {
      this.setCurrentContext(HOME);
      this.redirect();
    }
  }

  private enter(layer: Layer, name: string, callback?: MaybeCallback, options: ContextOptions = {}): void {
    this.resetSoftContext();
    if (options.clean_up === true && layer !== 'modal') this.cleanupDOM();
    else this.outgoing(layer, name, options.dont_trigger_outgoing_cb === true)?.execute();

    if (!isSameScreen(this.current, { context: name, about: options.about })) {
      if (this.current_context && this.current.revertable) {
        this.context_stack.push({ ...this.current, revert_cb: options.revert_cb || undefined });
      }
      this.install(entryFor(name, layer, callback, options));
      this.incoming = {
        inline: options.inline_cb || undefined,
        modal: options.modal_cb || undefined,
        fullscreen: options.fullscreen_cb || undefined,
      };
      if (options.prevent_redirect === true) this.redirect_blacklist.add(name);
      this.announce();
    } else if (options.about) {
      this.current.about = options.about;
    }
    // Nobody goes back from the door into a game that has ended.
    if (name === LOGIN) this.context_stack = [];
    if (layer !== 'modal') this.highlightFooter();
    this.updateFooter();
  }

  /** What the current context has to say before the next one takes its place. */
  private outgoing(layer: Layer, name: string, quiet: boolean): Callback | undefined {
    const own = this.incoming[layer];
    const from = this.current_context_type;
    if (layer === 'fullscreen' && from === 'modal') return own ?? this.current.callback;
    if (quiet) return undefined;
    if (layer === 'inline') return from === 'inline' ? undefined : (own ?? this.current.callback);
    const covers = layer === 'modal' || from === 'fullscreen';
    return covers && name !== this.current_context ? own : undefined;
  }

  /** Takes contexts from the stack until one may be returned to from here. */
  private popReturnable(): ContextEntry | undefined {
    const { context: here, type } = this.current;
    for (let entry = this.context_stack.pop(); entry; entry = this.context_stack.pop()) {
      if (isSameScreen(entry, this.current)) continue;
      const allowed = !entry.revertable_targets || entry.revertable_targets.includes(here || '');
      if (allowed || entry.type === 'inline') return entry;
      // A full-screen layer that stays behind closes, or it would cover the screen returned to.
      if (type === 'inline' && entry.callback) entry.callback.execute();
      else if (type === 'fullscreen') return entry;
    }
    return undefined;
  }

  private returnTo(entry: ContextEntry, skipRedirect: boolean): void {
    const left = this.current;
    this.install(entry);
    left.callback?.execute();
    if (!this.redirect_blacklist.has(left.context || '') && !skipRedirect) {
      this.cleanupDOM(entry.cleanup_exclusion_ids);
      const untouched = left.type === 'modal' || (left.type === 'inline' && entry.type === 'fullscreen');
      if (!untouched) this.redirect();
    }
    entry.revert_cb?.execute();
    this.highlightFooter();
    this.updateFooter();
    this.announce();
  }

  private install(entry: ContextEntry): void {
    this.current = entry;
    this.awaited = false;
    this.incoming = {};
    labelContext(entry.context);
  }

  private highlightFooter(): void {
    this.footer_highlight_context = hasFooterButton(this.current.context) && this.current.context;
  }

  private announce(): void {
    this.framework.notify('context_changed', 'app', { context: this.current_context });
  }
}
