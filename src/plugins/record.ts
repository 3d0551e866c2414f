// biome-ignore lint/suspicious/noExplicitAny: what a server sent is read field by field
export type AnyRecord = Record<string, any>;

export const isRecord = (value: unknown): value is AnyRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
