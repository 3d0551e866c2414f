/** How far a finger may slip in a tap, and how far it moves for a swipe. */
const SLIP = 8;
const SWIPE = 40;
/** Seconds in which nobody touches it before it turns by itself. */
const REST = 5;

/** A row of banners, one in view. It follows the finger and the arrow keys, and goes round at its ends. */
export class Strip {
  private readonly row: HTMLElement;
  private readonly dots: HTMLCollection;
  private index = 0;
  private from?: number;
  private moved = 0;
  private rested = 0;

  constructor(place: HTMLElement) {
    const row = place.querySelector<HTMLElement>('.carousel-strip')!;
    this.row = row;
    this.dots = place.querySelector('.carousel-dots')!.children;
    row.addEventListener('pointerdown', (event) => this.grab(event));
    row.addEventListener('pointermove', (event) => this.drag(event));
    row.addEventListener('pointerup', () => this.drop());
    row.addEventListener('pointercancel', () => this.drop());
    row.addEventListener('click', (event) => this.tap(event), true);
    row.addEventListener('keydown', (event) => this.steer(event));
    // A tap takes no focus: what has it was reached by keyboard, and stays in view.
    row.addEventListener('mousedown', (event) => event.preventDefault());
    this.dots[0]?.classList.add('selected');
    this.letFocus();
  }

  /** A second has passed. */
  tick(): void {
    const held = this.from !== undefined || this.row.contains(document.activeElement);
    this.rested = held ? 0 : this.rested + 1;
    if (this.rested === REST && !matchMedia('(prefers-reduced-motion: reduce)').matches) this.turn(1);
  }

  private turn(step: 1 | -1): void {
    const count = this.row.children.length;
    this.dots[this.index]?.classList.remove('selected');
    this.index = (this.index + step + count) % count;
    this.dots[this.index]?.classList.add('selected');
    this.rested = 0;
    this.letFocus();
    this.place();
  }

  private grab({ clientX }: PointerEvent): void {
    this.from = clientX;
    this.moved = 0;
  }

  private drag({ clientX, pointerId }: PointerEvent): void {
    if (this.from === undefined) return;
    this.moved = clientX - this.from;
    if (Math.abs(this.moved) <= SLIP) return;
    this.row.setPointerCapture(pointerId);
    this.place(this.moved);
  }

  private drop(): void {
    if (this.from === undefined) return;
    this.from = undefined;
    if (Math.abs(this.moved) < SWIPE) this.place();
    else this.turn(this.moved < 0 ? 1 : -1);
  }

  /** The end of a swipe is no tap. */
  private tap(event: Event): void {
    if (Math.abs(this.moved) > SLIP) event.stopPropagation();
    this.moved = 0;
  }

  private steer(event: KeyboardEvent): void {
    const step = event.key === 'ArrowRight' ? 1 : event.key === 'ArrowLeft' ? -1 : undefined;
    if (!step) return;
    event.preventDefault();
    this.turn(step);
    this.banner.focus({ preventScroll: true });
  }

  private get banner(): HTMLElement {
    return this.row.children[this.index] as HTMLElement;
  }

  /** The keyboard reaches the banner in view: to any other the browser would scroll by itself. */
  private letFocus(): void {
    for (const banner of this.row.children) (banner as HTMLElement).tabIndex = -1;
    this.banner.tabIndex = 0;
  }

  /** Beside its place while a finger drags it, else it glides there. */
  private place(aside = 0): void {
    this.row.classList.toggle('moving', aside === 0);
    this.row.style.transform = `translateX(calc(${-100 * this.index}% + ${aside}px))`;
  }
}
