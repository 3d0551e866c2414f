import { keepForLater, unsentTexts } from '../../ui/layers';
import type { TypedText } from '../../ui/typed_text';
import { keptFor } from '../kept';

const unsent = keptFor<TypedText[]>('unsent', 86_400);

/** What is being written outlives a page that starts anew, and an app that the phone ends while nobody looks. */
export const keepUnsentText = (): void => unsent.keep('texts', unsentTexts());

/** It stands on the page, and may be sent from there. */
export const dropUnsentText = (): void => unsent.keep('texts', []);

export function bringBackUnsentText(): void {
  const { texts = [] } = unsent.read();
  if (texts.length === 0) return;
  dropUnsentText();
  keepForLater(texts);
}
