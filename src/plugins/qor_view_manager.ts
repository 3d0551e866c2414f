import type { Framework } from '../framework/types';
import { adoptFramework } from './framework';
import type { QorView } from './qor_view';

class ViewManager {
  /** Class names by view id: the views that were neither released nor made persistent. For the console. */
  readonly active = new Map<string, string>();
  current: QorView | null = null;
  private readonly persistent = new Map<string, QorView>();
  private framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
    adoptFramework(framework);
  }

  newView(className: string, options: object = {}): QorView | false {
    const ViewClass = this.framework.parseNameSpaces(className);
    if (typeof ViewClass !== 'function') {
      this.framework.log(`ViewManager :: window.${className} does not exist`);
      return false;
    }
    const view: QorView = new ViewClass();
    const id = this.framework.generateID();
    Object.assign(view, { view_id: id, view_name: className, framework: this.framework });
    if (view.selector) view.setElement(view.selector);
    view.postInit(options);
    this.active.set(id, className);
    this.framework.log(`ViewManager :: creating view ${className} with ID: ${id}`);
    return view;
  }

  /** The one view of a key. Its class comes from the page's table of persistent views when none is named. */
  getPersistentView(key: string, className = persistent_views[key], options?: object): QorView | false {
    const known = this.persistent.get(key);
    if (known) {
      if (options) known.postInit(options);
      return known;
    }
    const view = this.newView(className ?? key, options);
    if (view) this.registerPersistentView(view, key);
    return view;
  }

  fetchView(key: string): QorView | false {
    return this.persistent.get(key) ?? false;
  }

  registerPersistentView(view: QorView, key: string): void {
    if (!key || !view) return;
    this.active.delete(view.view_id ?? '');
    this.persistent.set(key, view);
  }

  deactivateView(view: QorView): void {
    this.framework.log(`QorView :: Releasing view ( ${view.view_name} - ${view.view_id})`);
    this.active.delete(view.view_id ?? '');
    this.framework.unsubscribe(view);
  }

  setViewAsActive(view: QorView, args?: unknown): void {
    this.activate(view, 'render', args, 'setViewAsActive', {});
  }

  setViewAsActiveWithFunction(view: QorView, method: string, args?: unknown): void {
    this.framework.log(`Framework :: Setting view as active and calling function ${method}`);
    this.activate(view, method, args, 'setViewAsActiveWithFunction', { fn_name: method });
  }

  private activate(view: QorView, method: string, args: unknown, operation: string, detail: object): void {
    this.current = view;
    try {
      const run = (view as unknown as Record<string, (...args: unknown[]) => unknown>)[method]!;
      run.apply(view, args === undefined ? [] : [args].flat());
    } catch (err) {
      this.framework.err(`ViewManager :: ${operation} :: active view apply failed`, {
        ...detail,
        active_view: view.view_name,
        view_args: args,
        err,
      });
    }
  }
}

export const QorViewManager = new ViewManager();
