import type { EventName } from '../events';
import type { Callback, EventData, Framework, Subscriber } from '../framework/types';
import { findAll } from './elements';
import { framework } from './framework';
import type { Observable } from './model';

type Method = (...args: never[]) => unknown;
// Without the table itself, whose type would go round in circles.
type Named<V> = Exclude<keyof V, 'events'>;
type MethodName<V> = { [K in Named<V>]: V[K] extends Method ? K : never }[Named<V>];

type Handler = (event: Event, element: HTMLElement) => unknown;

/**
 * A view's table of taps: `'click #bb_close': 'close'`. A misspelt method is a compile error:
 * `override events: Taps<HomeView> = { ... }`.
 */
export type Taps<V> = Record<string, MethodName<V>>;

// These two don't bubble; their twins do.
const BUBBLING: Record<string, string> = { focus: 'focusin', blur: 'focusout' };

type Row = [selector: string, method: PropertyKey | Handler];

/** The taps that views answer within an element. */
const answered = new WeakMap<Element, Set<Row[]>>();

/** What a tap there would do, by the names that views have for it. Empty where none would do anything. */
export function deedAt(target: Element): string {
  const names = [];
  for (let root: Element | null = target; root; root = root.parentElement) {
    for (const rows of answered.get(root) ?? []) names.push(...rows.flatMap(([selector]) => selector || []));
  }
  const control = target.closest(['a', 'button', 'input', 'select', 'textarea', ...names].join());
  if (!control) return '';
  return names.filter((name) => control.matches(name)).join() || control.id || control.className;
}

/** A tap that waited for an answer didn't find in it what it needs. The error goes on to those who report it. */
function tellUnreadable(error: unknown): never {
  if (error instanceof TypeError) framework.notify('empty_answer', 'system');
  throw error;
}

/** The base of every screen, panel, card and modal. */
export class QorView implements Subscriber {
  cleaned = false;
  view_id: string | null = null;
  view_name: string | null = null;
  /** Set when the view is created; a component whose `framework` was emptied is dead. */
  framework = null as unknown as Framework;
  children: { clean?(): void }[] = [];
  view_callbacks: Callback[] = [];
  // biome-ignore lint/suspicious/noExplicitAny: each view names its own model
  model: any = null;

  /** The element the view takes when it is created. Without one it makes its own. */
  selector?: string;
  /** Methods by name, or functions. Each gets the event and the element that matched its selector. */
  events: Record<string, PropertyKey | Handler> = {};

  private element: HTMLElement | null = null;
  private unbind: (() => void)[] = [];
  private watched = new Set<Observable>();

  // biome-ignore lint/suspicious/noExplicitAny: each view names its own options
  postInit(_options?: any): void {}
  // biome-ignore lint/suspicious/noExplicitAny: each view names its own arguments
  render(..._args: any[]): unknown {
    return this;
  }
  handleEvent(_event: EventName, _data: EventData): void {}

  get el(): HTMLElement {
    if (!this.element) this.setElement(this.selector ?? document.createElement('div'));
    return this.element ?? document.createElement('div');
  }

  /** Moves the view, with its table of events, to another element. */
  setElement(target: string | Element | null): this {
    this.release();
    this.element = typeof target === 'string' ? (findAll(target)[0] ?? null) : (target as HTMLElement | null);
    if (this.element) this.delegate(this.element);
    return this;
  }

  /** Answers taps in another element too, such as a box over the screen, for as long as that stands. */
  answerFor(element: HTMLElement): void {
    this.delegate(element);
  }

  /** Takes the element off the page and drops its bindings. */
  remove(): this {
    this.release();
    this.element?.remove();
    return this;
  }

  listenTo(model: Observable, event: string, handler: (value: never) => void): void {
    model.on(event, handler, this);
    this.watched.add(model);
  }

  stopListening(): void {
    for (const model of this.watched) model.off(this);
    this.watched.clear();
  }

  attachChild(view: { clean?(): void }): void {
    this.children.push(view);
  }

  attachCallback(callback: Callback): void {
    this.view_callbacks.push(callback);
  }

  disableCallbacks(): void {
    for (const callback of this.view_callbacks) callback.disable();
  }

  cleanChildren(): void {
    for (let child = this.children.pop(); child; child = this.children.pop()) child.clean?.();
  }

  canExecuteCallback(_id?: string): boolean {
    return !this.cleaned && Boolean(this.framework);
  }

  clean(): void {
    this.disableCallbacks();
    this.cleanChildren();
    this.framework?.plugin('QorViewManager', 'deactivateView', [this]);
    this.model = null;
    this.cleaned = true;
    this.children = [];
    this.stopListening();
    this.remove();
  }

  private release(): void {
    for (const unbind of this.unbind) unbind();
    this.unbind = [];
  }

  private delegate(root: HTMLElement): void {
    const byType = new Map<string, Row[]>();
    for (const [key, method] of Object.entries(this.events)) {
      const [type = '', ...selector] = key.split(' ');
      const name = BUBBLING[type] ?? type;
      byType.set(name, [...(byType.get(name) ?? []), [selector.join(' '), method]]);
    }
    for (const [type, rows] of byType) {
      const listener = (event: Event) => this.dispatch(event, root, rows);
      root.addEventListener(type, listener);
      if (root === this.element) this.unbind.push(() => root.removeEventListener(type, listener));
    }
    const taps = byType.get('click');
    if (!taps) return;
    answered.set(root, (answered.get(root) ?? new Set()).add(taps));
    if (root === this.element) this.unbind.push(() => answered.get(root)!.delete(taps));
  }

  /** Innermost element first, on one element in table order. A method that returns false ends the event. */
  private dispatch(event: Event, root: HTMLElement, rows: Row[]): void {
    if (event.type === 'click' && (event.target as Element).closest('.disabled, [aria-busy=true]')) return;
    // A form is the view's to send. The browser would leave the page with it.
    if (event.type === 'submit') event.preventDefault();
    const path = event.composedPath() as HTMLElement[];
    const steps = path.slice(0, path.indexOf(root) + 1).map((node) => ({
      node,
      matching: rows.filter(([selector]) => (selector ? node.matches(selector) : node === root)),
    }));
    for (const { node, matching } of steps) {
      for (const [, method] of matching) {
        const run =
          typeof method === 'function' ? method : (this as unknown as Record<PropertyKey, Handler>)[method]!;
        const done = run.call(this, event, node);
        if (done === false) {
          event.preventDefault();
          event.stopPropagation();
        } else if (done instanceof Promise) done.catch(tellUnreadable);
      }
      // A method may also have stopped the event itself, or closed this view.
      if (event.cancelBubble || this.cleaned) return;
    }
  }
}
