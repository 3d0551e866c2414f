import { framework } from '../plugins/framework';
import { deedAt } from '../plugins/qor_view';
import { isResting, isSamePlace } from './paid_once';

/** In milliseconds: how long a control stands before it can be meant, and how long a tap may bring one up. */
const MOMENT = 450;
const WATCH = 3000;

/** As a moment: longer ago than any other. */
const NEVER = Number.NEGATIVE_INFINITY;

interface Control {
  deed: string;
  layer: Element | null;
  /** It stood elsewhere when the finger came: the next row of a list that has closed up is about somebody else. */
  moved?: Element;
}

/** Each card is closed by a tap of its own. But the tutorial's host has one talk, line after line. */
const controlAt = (target: Element, others?: Set<Element>): Control => {
  const button = target.closest('button');
  return {
    deed: deedAt(target),
    layer: target.closest('#layers > :not(#host_char_contents)'),
    moved: button && others?.has(button) ? button : undefined,
  };
};

const isSame = (one: Control, other: Control): boolean =>
  one.deed === other.deed && one.layer === other.layer && one.moved === other.moved;

/** Where the finger was last, and what has come up there since. */
class TappedPlace {
  private readonly tapped: Control;
  /** The buttons that it didn't tap. */
  private readonly others: Set<Element>;
  private element: Element;
  private control: Control;
  /** Since when something else stands there. */
  private changed = NEVER;

  constructor(
    target: Element,
    private readonly at: number,
    readonly x: number,
    readonly y: number,
  ) {
    this.others = new Set(document.querySelectorAll('button'));
    this.others.delete(target.closest('button')!);
    this.element = target;
    this.tapped = controlAt(target);
    this.control = this.tapped;
  }

  look(cover: Element): void {
    const top = document.elementFromPoint(this.x, this.y);
    const found = top === cover ? document.elementsFromPoint(this.x, this.y)[1] : top;
    // What is loading hides the page for a moment, and changes nothing.
    if (!found || found === this.element || found.id === 'loading_panel') return;
    const next = controlAt(found, this.others);
    if (!isSame(next, this.control)) this.changed = isSame(next, this.tapped) ? NEVER : performance.now();
    this.element = found;
    this.control = next;
  }

  isFresh = (now = performance.now()): boolean => now - this.changed < MOMENT;

  /** Nothing comes up any more because of that tap. */
  isOver = (): boolean =>
    performance.now() - Math.max(this.at, this.changed) >= WATCH && framework.isNetworkUnlocked();

  /** Whether a tap is meant for what can't have been seen there. The moment that this takes then begins anew. */
  refuses({ target, timeStamp }: MouseEvent, cover: Element): boolean {
    // A tap that waited while the page was drawn comes before the next frame.
    if (!this.hasScrolled()) this.look(cover);
    const next = controlAt(target as Element, this.others);
    const isUnseen = next.deed && !isSame(next, this.tapped) && this.isFresh(timeStamp);
    if (!isUnseen && target !== cover) return false;
    this.changed = performance.now();
    return true;
  }

  /** Scrolling brings up nothing new. */
  private hasScrolled(): boolean {
    const { left, right, top, bottom } = this.element.getBoundingClientRect();
    return left < right && (this.x < left || this.x > right || this.y < top || this.y > bottom);
  }
}

/**
 * What has just come up where the finger was takes no tap until it has stood there for a moment: nobody can have seen
 * it. A tap in vain begins that moment anew. Only what does the same as the last tap goes on doing it.
 */
export function keepTapsOffTheUnseen(): void {
  /** Lets a mouse wait. A finger may want to scroll there, and has none. */
  const cover = document.createElement('div');
  cover.id = 'unseen';
  cover.hidden = true;
  document.body.append(cover);

  let place: TappedPlace | undefined;
  let watching = false;

  // Right after a frame the page is laid out.
  const watch = () => requestAnimationFrame(() => setTimeout(follow));
  const follow = () => {
    place?.look(cover);
    if (place?.isOver()) place = undefined;
    cover.hidden = !place || !(place.isFresh() || isResting());
    watching = place !== undefined;
    if (watching) watch();
  };

  const guard = (event: MouseEvent) => {
    // Keys and screen readers press what they name.
    if (!event.detail) return;
    const target = event.target as Element;
    if (place && isSamePlace(event, place)) {
      if (place.refuses(event, cover)) {
        event.preventDefault();
        event.stopImmediatePropagation();
        return;
      }
      // Beside a control nothing is done that could be repeated.
      if (!deedAt(target)) return;
    }
    place = new TappedPlace(target, event.timeStamp, event.clientX, event.clientY);
    cover.style.translate = `${place.x}px ${place.y}px`;
    // What it hid where the finger was before says nothing about here.
    cover.hidden = true;
    if (!watching) watch();
    watching = true;
  };
  document.addEventListener('click', guard, true);
  /** Scrolling brings up nothing new: the finger has left the place, and the mouse has the page move on beneath it. */
  const forget = () => {
    place = undefined;
    cover.hidden = true;
  };
  document.addEventListener('pointercancel', forget);
  document.addEventListener('wheel', forget, { passive: true });
}
