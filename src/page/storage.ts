/** The framework's own storage doesn't exist yet: these few keys are read and written directly. */
export function read(key: string): string | null {
  try {
    return localStorage.getItem(key);
  } catch {
    return null;
  }
}

/** Tells whether the value was stored. */
export function write(key: string, value: string): boolean {
  try {
    localStorage.setItem(key, value);
    return true;
  } catch {
    return false;
  }
}

export function remove(key: string): void {
  try {
    localStorage.removeItem(key);
  } catch {
    // What can't be written can't be left behind.
  }
}

export function take(key: string): string | null {
  const value = read(key);
  if (value !== null) remove(key);
  return value;
}
