/** A plug-in by its global name. They appear when the device is ready, long after this script has loaded. */
export function plugin<T>(name: string): T | undefined {
  const parts = name.split('.');
  // biome-ignore lint/suspicious/noExplicitAny: the caller names what it expects to find
  return parts.reduce<any>((place, part) => place?.[part], globalThis);
}

export type Done<T = unknown> = (value: T) => void;
export type Fail = (error: unknown) => void;
