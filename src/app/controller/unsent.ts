import { clearLayers, keepForLater, unsentTexts } from '../../ui/layers';
import type { TypedText } from '../../ui/typed_text';
import { keptFor } from '../kept';

const unsent = keptFor<TypedText[]>('unsent', 86_400);

/** Before the page starts anew: what was being written outlives it. */
export function keepUnsentText(): void {
  const texts = unsentTexts();
  if (texts.length > 0) unsent.keep('texts', texts);
  // The chat keeps its drafts as it closes.
  clearLayers();
}

export function bringBackUnsentText(): void {
  const { texts = [] } = unsent.read();
  if (texts.length === 0) return;
  unsent.keep('texts', []);
  keepForLater(texts);
}
