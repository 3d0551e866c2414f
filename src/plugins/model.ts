type Handler = (value: never) => void;

interface Listener {
  event: string;
  handler: Handler;
  owner: object;
}

/** Any model, whatever its fields. */
export type Observable = Pick<Model, 'on' | 'off'>;

/** Named fields with change events: `change:<field>` for each field that differs, then one `change`. */
// biome-ignore lint/suspicious/noExplicitAny: a model without a field list holds what an answer brought
export class Model<Fields extends object = Record<string, any>> {
  private fields: Partial<Fields>;
  private listeners: Listener[] = [];

  constructor(fields: Partial<Fields> = {}) {
    this.fields = { ...fields };
  }

  /** All fields as they stand, to read only. */
  get attributes(): Readonly<Partial<Fields>> {
    return this.fields;
  }

  get<K extends keyof Fields>(name: K): Fields[K] | undefined {
    return this.fields[name];
  }

  has(name: keyof Fields): boolean {
    return this.fields[name] !== undefined && this.fields[name] !== null;
  }

  set(fields: Partial<Fields>, options?: { silent?: boolean }): this;
  set<K extends keyof Fields>(name: K, value: Fields[K], options?: { silent?: boolean }): this;
  set(first: Partial<Fields> | keyof Fields, second?: unknown, third?: { silent?: boolean }): this {
    const single = typeof first !== 'object';
    const incoming = (single ? { [first]: second } : first) as Partial<Fields>;
    const options = single ? third : (second as { silent?: boolean } | undefined);
    const changed = (Object.keys(incoming) as (keyof Fields)[]).filter(
      (name) => !sameValue(this.fields[name], incoming[name]),
    );
    Object.assign(this.fields, incoming);
    if (options?.silent !== true) this.announce(changed);
    return this;
  }

  unset(name: keyof Fields, options?: { silent?: boolean }): this {
    const had = name in this.fields;
    delete this.fields[name];
    if (had && options?.silent !== true) this.announce([name]);
    return this;
  }

  clear(options?: { silent?: boolean }): this {
    const names = Object.keys(this.fields) as (keyof Fields)[];
    this.fields = {};
    if (options?.silent !== true) this.announce(names);
    return this;
  }

  /** A plain copy of all fields, for templates. */
  toJSON(): Partial<Fields> {
    return { ...this.fields };
  }

  on(event: string, handler: Handler, owner: object = this): void {
    this.listeners.push({ event, handler, owner });
  }

  /** Drops what an owner listens to: one event, or all. */
  off(owner: object, event?: string): void {
    this.listeners = this.listeners.filter(
      (listener) => listener.owner !== owner || (event !== undefined && listener.event !== event),
    );
  }

  private announce(names: (keyof Fields)[]): void {
    for (const name of names) this.emit(`change:${String(name)}`, this.fields[name]);
    if (names.length > 0) this.emit('change', this);
  }

  private emit(event: string, value: unknown): void {
    for (const listener of this.listeners.filter((each) => each.event === event)) {
      // An earlier handler may have released it.
      if (this.listeners.includes(listener)) listener.handler.call(listener.owner, value as never);
    }
  }
}

export function sameValue(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b) return false;
  if (Array.isArray(a) !== Array.isArray(b)) return false;
  const left = a as Record<string, unknown>;
  const right = b as Record<string, unknown>;
  const keys = Object.keys(left);
  return (
    keys.length === Object.keys(right).length &&
    keys.every((key) => key in right && sameValue(left[key], right[key]))
  );
}
