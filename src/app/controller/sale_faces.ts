import type { SecondsLeft } from '../../contract/values';
import { QorLanguage } from '../../plugins/qor_language';
import { dismissCard } from '../../ui/cards';
import { countdown, secondsLeft } from '../../ui/countdown';
import { byId } from '../../ui/dom';
import { draw, html, type Markup } from '../../ui/markup';
import { tellNews } from '../../ui/news';
import { renewPage } from './connection';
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

/**
 * Whether something there is grey that isn't on its way: it has come meanwhile, or its time is up. Only the server knows
 * what is still for sale.
 */
export const isOutdated = (place: ParentNode): boolean =>
  facesIn(place).some((face) => face.matches('.grey-button') && !isOrdered(face.dataset.sku!));

/** Whether the screen sells for real money, or leads to what does. */
const isSelling = (): boolean => document.querySelector('[data-sku], #shop_offers') !== null;

function redraw(faces: HTMLElement[]): void {
  for (const { parentElement, dataset } of faces) {
    draw(parentElement, drawFace(dataset as unknown as Face));
  }
}

/** What can be bought has changed: every page, card and panel that sells it says so at once. */
export const followOrders = (): void => redraw(facesIn(document));

/** There is one of each at most. Anything else can be bought again as soon as it has come. */
const SINGLE = /starterpk|piggybank|creditvault/i;

/** What was paid for earlier has come. Whoever reads what else they got isn't disturbed. */
export function followCredit(): void {
  redraw(facesIn(document).filter(({ dataset }) => !SINGLE.test(dataset.sku!)));
  const card = byId('inline_card_container');
  if (card && isOutdated(card)) dismissCard();
  tellNews(() => isSelling() && renewPage());
}

/** An offer as it stands by now: its clock runs since an answer brought it. None once its time is up. */
export function offerNow<Offer extends { e_ts?: SecondsLeft }>(
  offer: Offer,
  since: number,
): Offer | undefined {
  if (!(Number(offer.e_ts) > 0)) return offer;
  const e_ts = secondsLeft(offer.e_ts, since);
  return e_ts > 0 ? { ...offer, e_ts } : undefined;
}

/** Counts down what is for sale in a place for a while. Once the time is up, nothing there sells any more. */
export function sellFor(seconds: unknown, clock: string, place: ParentNode): void {
  const left = Number(seconds);
  if (left > 0) countdown({ id: clock, element: clock, seconds: left, done: () => endSale(place) });
}

function endSale(place: ParentNode): void {
  for (const { parentElement, dataset } of facesIn(place)) {
    const face = { sku: dataset.sku!, words: QorLanguage.fetch('purchase.expired'), look: 'grey-button' };
    draw(parentElement, drawFace(face));
  }
}
