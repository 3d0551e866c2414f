const TABLE = 'app/config/feature_gates.ts';
const NAME = /'([\w-]+)'/g;

/** What the table of locked features names, and nothing else does: its lock would hold nobody back. */
export function findDeadGates(scripts: Map<string, string>, sources: string): string[] {
  const others = [...scripts].filter(([file]) => file !== TABLE).map(([, code]) => code);
  const known = new Set([sources, ...others].join('\n').match(/[\w-]+/g));
  return [...scripts.get(TABLE)!.matchAll(NAME)]
    .filter(([, name]) => !known.has(name!))
    .map(([, name]) => `${TABLE}: ${name} is known to nobody else`);
}
