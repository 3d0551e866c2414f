type FormValue = string | FormValue[] | Form;
export interface Form {
  [name: string]: FormValue | undefined;
}

/** Form fields as they were before they were sent: `a[b]` is a field of the record `a`, `a[]` an entry of a list. */
export function decodeForm(body: string): Form {
  const form = record();
  for (const [name, value] of new URLSearchParams(body)) {
    const [first = '', ...inner] = name.split('[').map((key) => key.replace(/]$/, ''));
    store(form, first, inner, value);
  }
  return form;
}

function store(target: Form, key: string, inner: string[], value: string): void {
  const [next, ...rest] = inner;
  if (next === undefined) {
    target[key] = value;
  } else if (next === '') {
    const list = Array.isArray(target[key]) ? target[key] : [];
    target[key] = [...list, value];
  } else {
    const held = target[key];
    const child = typeof held === 'object' && !Array.isArray(held) ? held : record();
    target[key] = child;
    store(child, next, rest, value);
  }
}

// Without a prototype no field name is special.
const record = (): Form => Object.create(null);

/** A field that should be a text; anything else reads as empty. */
export const text = (value: FormValue | undefined): string => (typeof value === 'string' ? value : '');
