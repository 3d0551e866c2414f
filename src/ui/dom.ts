import { textOf } from '../plugins/markup';

/** The page's elements are found by id: the ids are a contract between screens. */
export const byId = (id: string): HTMLElement | null => document.getElementById(id);

export function show(...ids: string[]): void {
  for (const id of ids) byId(id)?.removeAttribute('hidden');
}

export function hide(...ids: string[]): void {
  for (const id of ids) byId(id)?.setAttribute('hidden', '');
}

export function toggle(id: string, visible: boolean): void {
  (visible ? show : hide)(id);
}

export function removeById(...ids: string[]): void {
  for (const id of ids) byId(id)?.remove();
}

/** Writes a text only when it changed, so that a tick costs nothing where nothing moved. */
export function setText(id: string, text: string | number): void {
  const element = byId(id);
  const next = textOf(text);
  if (element && element.textContent !== next) element.textContent = next;
}

/** Writes a text of any length where there is little room: its style makes a size of `--length`. */
export function setFittedText(id: string, text: string): void {
  setText(id, text);
  byId(id)?.style.setProperty('--length', String(text.length));
}

/** What stands in a form, by the names of its fields. */
export const formFields = <Fields extends object>(form: HTMLElement): Fields =>
  Object.fromEntries(new FormData(form as HTMLFormElement)) as Fields;

export type Field = HTMLInputElement | HTMLTextAreaElement;

export function type(id: string, text: string): void {
  const field = byId(id) as Field | null;
  if (field) field.value = text;
}

/** What stands in a field. */
export const typed = (id: string): string => (byId(id) as Field | null)?.value ?? '';
