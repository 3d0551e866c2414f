import { QorLanguage } from '../../plugins/qor_language';
import { countdown } from '../../ui/countdown';
import { draw, html, type Markup } from '../../ui/markup';
import { isOrdered } from './purchases';
import { getInAppPurchaseProductId, type OfferId, type ProductKind } from './store_products';

interface Face {
  sku: string;
  words: string;
  /** The class of its colour. */
  look: string;
}

const drawFace = (face: Face): Markup =>
  html('sale_face_template', QorLanguage.extend('purchase', { ...face, ordered: isOrdered(face.sku) }));

/** The face of a button that sells for real money: "Ordered" for as long as that can't be bought. */
export const saleFace = (offer: OfferId, kind: ProductKind, words: string, look = 'yellow-button'): Markup =>
  drawFace({ sku: getInAppPurchaseProductId(offer, kind) || '', words, look });

const facesIn = (place: ParentNode) => [...place.querySelectorAll<HTMLElement>('[data-sku]')];

/** Whether the screen sells for real money, or leads to what does. */
export const isSelling = (): boolean => document.querySelector('[data-sku], #shop_offers') !== null;

/** What can be bought has changed: every page, card and panel that sells it says so at once. */
export function followOrders(): void {
  for (const { parentElement, dataset } of facesIn(document)) {
    draw(parentElement, drawFace({ ...(dataset as unknown as Face) }));
  }
}

/** Counts down what is for sale in a place for a while. Once the time is up, nothing there sells any more. */
export function sellFor(seconds: unknown, clock: string, place: ParentNode): void {
  const left = Number(seconds);
  if (left > 0) countdown({ id: clock, element: clock, seconds: left, done: () => endSale(place) });
}

function endSale(place: ParentNode): void {
  for (const { parentElement, dataset } of facesIn(place)) {
    const face = { sku: dataset.sku!, words: QorLanguage.fetch('purchase.expired'), look: 'grey-button' };
    (parentElement as HTMLButtonElement).disabled = true;
    draw(parentElement, drawFace(face));
  }
}
