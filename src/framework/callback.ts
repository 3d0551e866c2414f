/*
 * Wraps a function with its scope and arguments so that it can be run later, or stopped before it
 * runs. Creating one marks the scope with the framework and offers the callback to it; each
 * `execute` then checks that the callback is enabled and its scope alive. Errors of the function
 * are logged and do not reach the caller.
 */
import type { CallbackSpec, Framework, Callback as FrameworkCallback } from './types';

interface Scope {
  framework?: unknown;
  view_name?: string | null;
  attachCallback?(callback: FrameworkCallback): void;
  canExecuteCallback?(id?: string): boolean;
}

export class Callback implements FrameworkCallback {
  private spec: CallbackSpec | null;
  private disabled = false;

  constructor(
    private readonly framework: Framework,
    spec: CallbackSpec,
  ) {
    this.spec = spec;
    const scope = spec.scope as Scope;
    scope.framework = framework;
    scope.attachCallback?.(this);
  }

  /** Members of a list are added to the arguments; any other value is ignored. */
  execute(extra?: unknown): void {
    const { spec } = this;
    if (!spec || this.disabled || typeof spec.fn !== 'function' || !Array.isArray(spec.args)) return;
    if (!isAlive(spec)) return;
    const args = Array.isArray(extra) ? [...spec.args, ...extra] : spec.args;
    try {
      spec.fn.apply(spec.scope, args);
    } catch (err) {
      this.framework.err('Callback :: execute :: cb_fn apply failed', {
        err,
        args,
        fn_def: spec.fn.name || 'UnknownFn',
        view_name: (spec.scope as Scope).view_name ?? 'UnknownView',
      });
    }
  }

  disable(): void {
    // A persistent callback ignores this and is stopped only by `destroy` or a dead scope.
    if (this.spec?.persistent !== true) this.disabled = true;
  }

  destroy(): void {
    this.spec = null;
  }
}

/** A component whose `framework` was emptied is dead. */
function isAlive({ scope, cb_id }: CallbackSpec): boolean {
  const { framework, canExecuteCallback } = scope as Scope;
  // The scope's own `framework` decides first: null means dead. Only a scope without that member
  // is asked through `canExecuteCallback`, and without that method it counts as alive.
  if (Object.hasOwn(scope, 'framework')) return typeof framework === 'object' && framework !== null;
  return canExecuteCallback?.call(scope, cb_id) ?? true;
}
