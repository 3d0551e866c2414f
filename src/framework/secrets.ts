const NAMES = [
  'access_?token',
  'auth_?secret',
  'signed_?request',
  'purchase_?token',
  'device_?token',
  'device_?uuid',
  'token',
  'did',
  'pass',
  '\\w*password\\w*',
  '\\w*e_?mail\\w*',
  '\\w*receipt\\w*',
  'encoded_handshake',
  'sr',
].join('|');

const HIDDEN = '***';

const secretName = new RegExp(`^(?:${NAMES})$`, 'i');

// The opening quote may be escaped, when the JSON stands inside other JSON, or percent-encoded, inside a
// form. A value that has no end, or is a record itself, is hidden to the end of the text.
const jsonField = new RegExp(
  `(\\\\*"|%22)(${NAMES})\\1\\s*(:|%3A)\\s*(?:\\1(?:\\\\*[^"\\\\]|\\\\+\\1)*(?:\\1)?|[{[][^]*|[^,}\\]\\s]*)`,
  'gi',
);

const formField = new RegExp(`((?:\\b|%5B)(?:${NAMES})(?:\\]|%5D)?=)[^&\\s"\\\\]*`, 'gi');

const clearText = (text: string): string =>
  text.replace(jsonField, `$1$2$1$3$1${HIDDEN}$1`).replace(formField, `$1${HIDDEN}`);

/** A plain copy for consoles and reports: secrets hidden at any depth, nothing in it that JSON can't hold. */
export function withoutSecrets(value: unknown, seen = new WeakSet<object>()): unknown {
  if (typeof value === 'string') return clearText(value);
  if (typeof value === 'function') return undefined;
  if (typeof value === 'bigint') return String(value);
  if (typeof value !== 'object' || value === null) return value;
  // Each object once: views and their callbacks know each other, and all paths through them have no end.
  if (seen.has(value)) return '[repeated]';
  seen.add(value);
  if (value instanceof EventTarget) return String(value);
  if (value instanceof Error) {
    const { name, message, stack } = value;
    return withoutSecrets({ ...value, name, message, stack }, seen);
  }
  if ('toJSON' in value && typeof value.toJSON === 'function') return withoutSecrets(value.toJSON(), seen);
  if (Array.isArray(value)) return value.map((member) => withoutSecrets(member, seen));
  return Object.fromEntries(
    Object.entries(value).map(([name, member]) => [
      name,
      secretName.test(name) ? HIDDEN : withoutSecrets(member, seen),
    ]),
  );
}
