import { byId } from '../../ui/dom';

const LAYERS = '[role="dialog"]:not([hidden])';
const PLACES = `#login_container, #mobile_header, #page_wrapper, #game_footer, ${LAYERS}`;

let layers: Element[] = [];

/** Keeps the keyboard, and whoever has the page read out, from what lies under a card, a panel or another page. */
export function closeOffCovered(): void {
  const page = byId('mobile_wrapper')!;
  const check = () => {
    const now = [...page.querySelectorAll(LAYERS)];
    if (now.length === layers.length && now.every((layer, index) => layer === layers[index])) return;
    layers = now;
    const places = [...page.querySelectorAll<HTMLElement>(PLACES)];
    // The browser finds nothing in what is closed off.
    for (const place of places) place.inert = false;
    const covered = layers.length > 0 ? places.filter(isCovered) : [];
    for (const place of covered) place.inert = true;
  };
  new MutationObserver(check).observe(page, {
    childList: true,
    subtree: true,
    attributes: true,
    attributeFilter: ['hidden'],
  });
}

/** Layers reach from side to side; a toast doesn't, and the loading panel is gone in a moment. */
function isCovered(place: Element): boolean {
  const { left, top, height } = place.getBoundingClientRect();
  const layer = document
    .elementsFromPoint(left + 2, top + height / 2)
    .find((element) => !element.closest('#loading_panel'))
    ?.closest(LAYERS);
  return Boolean(layer && layer !== place && !layer.contains(place) && !place.contains(layer));
}
