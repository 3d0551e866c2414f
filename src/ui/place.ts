import { byId } from './dom';

/** How far down the player has scrolled, and which tabs were open: below another tab that place means nothing. */
export interface PagePlace {
  top: number;
  tabs: string;
}

const TOP: PagePlace = { top: 0, tabs: '' };

/** As it was at the last tap. What scrolls the page up for the next screen comes later. */
let place = TOP;
/** After a back step the page stays there until the player moves it: its lists may come later. */
let isKept = false;

export const placeOnPage = (): PagePlace => place;
export const isPageKept = (): boolean => isKept;

/** Where a screen begins, or where a back step finds it again. */
export function putPageAt(from = TOP): void {
  place = from;
  keep(from.top > 0);
  const page = byId('page_wrapper');
  if (page) page.scrollTop = 0;
  if (isKept) requestAnimationFrame(stay);
}

/** Before something else of the page is scrolled into sight. */
export const letPageGo = (): void => keep(false);

function keep(kept: boolean): void {
  isKept = kept;
  // Rows out of sight would only have the height that is guessed.
  byId('page_wrapper')?.classList.toggle('true-heights', kept);
}

/** Also for a page that was drawn anew: when it's as long as before, no observer hears of it. */
export function stay(): void {
  if (isKept) byId('page_wrapper')!.scrollTop = openTabs() === place.tabs ? place.top : 0;
}

interface LayerPlace {
  layer: string;
  /** The part that scrolls. */
  part: string;
  top: number;
  /** As far as there was anything to scroll to. */
  reached: number;
}

/** How far down the layers were that are asked for anew, until the player moves on. */
let layerPlaces: LayerPlace[] = [];

/** Before a layer is asked for anew: what the player taps next would else be something further up. */
export function keepLayerPlace(layer: Element): void {
  const scrolled = [layer, ...layer.querySelectorAll('*')].filter(({ scrollTop }) => scrollTop > 0);
  const places = scrolled.map((part) => ({
    layer: layer.id,
    part: part.id ? `#${CSS.escape(part.id)}` : `.${part.classList[0]}`,
    top: part.scrollTop,
    reached: 0,
  }));
  layerPlaces = [...otherLayers(layer), ...places];
}

/** Another card may take the place of the one that was asked for. */
export function forgetLayerPlace(layer: Element): void {
  layerPlaces = otherLayers(layer);
}

const otherLayers = ({ id }: Element): LayerPlace[] => layerPlaces.filter(({ layer }) => layer !== id);

/** Each time that a part of them has come. What scrolls by itself, such as a talk, is left where it went. */
export function stayInLayers(): void {
  for (const place of layerPlaces) {
    const layer = byId(place.layer);
    const part = layer?.matches(place.part) ? layer : layer?.querySelector(place.part);
    if (part?.scrollTop !== place.reached) continue;
    part.scrollTop = place.top;
    place.reached = part.scrollTop;
  }
}

const openTabs = (): string =>
  [...byId('game_content')!.querySelectorAll('[role=tab]')].map((tab) => tab.ariaSelected).join();

/** Knows the player's place, for the life of the page. */
export function watchPlace(): void {
  const page = byId('page_wrapper')!;
  new ResizeObserver(stay).observe(byId('game_content')!);
  page.addEventListener('scroll', () => {
    if (!isKept && page.scrollTop > 0) place = { ...place, top: page.scrollTop };
  });

  const take = () => {
    // Nothing reaches a page that is loading.
    if (!byId('loading_panel')!.hidden) return;
    keep(false);
    layerPlaces = [];
    place = { top: page.scrollTop, tabs: openTabs() };
  };
  for (const type of ['pointerdown', 'wheel', 'keydown', 'click']) {
    document.addEventListener(type, take, { capture: true, passive: true });
  }
}
