import { keepForLater, unsentTexts } from '../../ui/layers';
import type { TypedText } from '../../ui/typed_text';
import { keptFor } from '../kept';

const unsent = keptFor<TypedText[]>('unsent', 86_400);

/** What is being written outlives a page that starts anew, and an app that the phone ends while nobody looks. */
export function keepUnsentText(): void {
  const texts = unsentTexts();
  if (texts.length > 0) unsent.keep('texts', texts);
  else dropUnsentText();
}

/** It stands on the page, and may be sent from there. */
export function dropUnsentText(): void {
  if (unsent.read().texts?.length) unsent.keep('texts', []);
}

export function bringBackUnsentText(): void {
  const { texts = [] } = unsent.read();
  if (texts.length === 0) return;
  dropUnsentText();
  keepForLater(texts);
}
