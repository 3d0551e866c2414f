import type { Callback, EventData, Framework, Subscriber } from '../framework/types';
import type { Model } from './model';

type Method = (...args: never[]) => unknown;
type MethodName<V> = { [K in keyof V]: V[K] extends Method ? K : never }[keyof V];

/**
 * A view's table of taps: `'click #bb_close': 'close'`. A misspelt method is a compile error:
 * `override events: Taps<HomeView> = { ... }`.
 */
export type Taps<V> = Record<string, MethodName<V>>;

/** An event reaches its method with the element that matched the selector. */
export type PageEvent = Event & { target: Element };

// These two don't bubble; their twins do.
const BUBBLING: Record<string, string> = { focus: 'focusin', blur: 'focusout' };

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
  events: Record<string, PropertyKey> = {};

  private element: HTMLElement | null = null;
  private unbind: (() => void)[] = [];
  private watched = new Set<Model<object>>();

  // biome-ignore lint/suspicious/noExplicitAny: each view names its own options
  postInit(_options?: any): void {}
  // biome-ignore lint/suspicious/noExplicitAny: each view names its own arguments
  render(..._args: any[]): unknown {
    return this;
  }
  handleEvent(_event: string, _data: EventData): void {}

  get el(): HTMLElement {
    if (!this.element) this.setElement(this.selector ?? document.createElement('div'));
    return this.element ?? document.createElement('div');
  }

  /** Moves the view, with its table of events, to another element. */
  setElement(target: string | Element | null): this {
    this.release();
    this.element = typeof target === 'string' ? document.querySelector(target) : (target as HTMLElement);
    if (this.element) this.delegate(this.element);
    return this;
  }

  /** Takes the element off the page and drops its bindings. */
  remove(): this {
    this.release();
    this.element?.remove();
    return this;
  }

  listenTo(model: Model<never> | Model<object>, event: string, handler: (value: never) => void): void {
    (model as Model<object>).on(event, handler as (value: unknown) => void, this);
    this.watched.add(model as Model<object>);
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
    this.framework.plugin('QorViewManager', 'deactivateView', [this]);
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
    const byType = new Map<string, [selector: string, method: PropertyKey][]>();
    for (const [key, method] of Object.entries(this.events)) {
      const [type = '', ...selector] = key.split(' ');
      const name = BUBBLING[type] ?? type;
      byType.set(name, [...(byType.get(name) ?? []), [selector.join(' '), method]]);
    }
    for (const [type, rows] of byType) {
      const listener = (event: Event) => this.dispatch(event, root, rows);
      root.addEventListener(type, listener);
      this.unbind.push(() => root.removeEventListener(type, listener));
    }
  }

  /** Innermost element first, on one element in table order. A method that returns false ends the event. */
  private dispatch(event: Event, root: HTMLElement, rows: [string, PropertyKey][]): void {
    const path: Element[] = [];
    for (let node = event.target as Element | null; node; node = node === root ? null : node.parentElement) {
      path.push(node);
    }
    for (const node of path) {
      if (event.type === 'click' && node.classList.contains('disabled')) return;
      let ended = false;
      for (const [selector, method] of rows) {
        if (selector ? !node.matches(selector) : node !== root) continue;
        const run = (this as unknown as Record<PropertyKey, (e: Event, el: Element) => unknown>)[method];
        if (run.call(this, event, node) === false) ended = true;
      }
      if (ended) {
        event.preventDefault();
        event.stopPropagation();
        return;
      }
    }
  }
}
