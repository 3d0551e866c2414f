import type { Modules } from '../registry';
import type { Framework } from './types';

/** Operations that a module of the app bundle does and the framework offers under the same names. */
export function fromModule<C extends keyof Modules, K extends keyof Modules[C] & keyof Framework>(
  framework: Framework,
  className: C,
  ...names: K[]
): Pick<Framework, K> {
  const forward =
    (name: K) =>
    (...args: unknown[]) => {
      const module: object | false = framework.fetchModuleByName(className);
      if (module) return (module as Record<K, (...args: unknown[]) => unknown>)[name](...args);
      framework.err(`Framework :: Attempting to call a method on ${className} when it is not defined`);
      return false;
    };
  return Object.fromEntries(names.map((name) => [name, forward(name)])) as Pick<Framework, K>;
}
