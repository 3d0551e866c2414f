import { framework } from '../plugins/framework';
import { followLayers, hasRoomForNews, topLayer } from './layers';
import { afterDrawing } from './page';

/** Opens whatever tells the piece: a card, a strip, a prompt. */
type News = () => unknown;

/** In milliseconds. What was swept away earlier can't have been read. */
const READING_TIME = 1000;

let waiting: News[] = [];
let told: { news: News; layer?: Element; at: number } | undefined;

/**
 * For what the game tells by itself. It waits until the screen stands that the player has asked for, then comes piece
 * by piece: over pages and wars, but over nobody who writes or fights in a match, and over nothing that an answer has
 * just opened.
 */
export function tellNews(news: News): void {
  waiting.push(news);
  tellNext();
}

/** Somebody else plays now. */
export function forgetNews(): void {
  waiting = [];
  told = undefined;
}

/** For the life of the page. */
export function watchNews(): void {
  followLayers((swept) => {
    if (told?.layer && swept.includes(told.layer) && performance.now() - told.at < READING_TIME) {
      waiting.unshift(told.news);
    }
    tellNext();
  });
  // Whoever was writing may have left the page.
  framework.subscribe({ handleEvent: (event) => event === 'context_changed' && tellNext() }, 'app');
  // The tap that ended the writing comes first: it may send what was written.
  document.addEventListener('focusout', () => setTimeout(tellNext, 500));
}

const isWriting = (): boolean =>
  document.activeElement?.matches('textarea, input:not([type=range], [type=checkbox], [type=radio])') ??
  false;

function tellNext(): void {
  if (waiting.length === 0) return;
  afterDrawing(() =>
    framework.inTurn(() => {
      const news = !isWriting() && hasRoomForNews() && waiting.shift();
      if (!news) return;
      const before = topLayer();
      news();
      const layer = topLayer();
      const piece = { news, layer: layer === before ? undefined : layer, at: performance.now() };
      told = piece;
      // Whoever taps in it has read it: what it offers may be theirs by now.
      piece.layer?.addEventListener('click', () => (piece.at = Number.NEGATIVE_INFINITY), true);
      tellNext();
    }),
  );
}
