import type { Framework } from './types';

/** Operations that a module of the app bundle does and the framework offers under the same names. */
export function fromModule<K extends keyof Framework>(
  framework: Framework,
  className: string,
  ...names: K[]
): Pick<Framework, K> {
  const forward =
    (name: K) =>
    (...args: unknown[]) => {
      const module = framework.fetchModuleByName(className);
      if (module) return module[name](...args);
      framework.err(`Framework :: Attempting to call a method on ${className} when it is not defined`);
      return false;
    };
  return Object.fromEntries(names.map((name) => [name, forward(name)])) as Pick<Framework, K>;
}
