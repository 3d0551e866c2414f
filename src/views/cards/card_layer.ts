import { setAnalyticsScreen } from '../../app/controller/analytics';
import type { Channel, EventName } from '../../events';
import type { EventData } from '../../framework/types';
import { framework } from '../../plugins/framework';
import { QorView } from '../../plugins/qor_view';
import type { Card, CardKind } from '../../ui/card_kind';
import type { CardLayerName } from '../../ui/cards';
import { openLayer } from '../../ui/layers';
import { draw, Markup } from '../../ui/markup';
import { reportUnreadable } from '../../ui/unreadable';

/** How a card is left by hand, and so by a back press. */
const WAY_OUT = '.closer, .alert-close, .bb_close_inline_card, .bb_close_inline_card_no_redir';

/** A place where one card at a time is open. What the card shows and does is its kind's affair. */
export abstract class CardLayer extends QorView {
  protected abstract readonly layer: CardLayerName;
  protected abstract readonly channels: Channel[];
  /** Controls that cards of all kinds may hold. They come before a kind's own. */
  protected abstract readonly controls: QorView['events'];

  protected card?: OpenCard;

  /** How a kind closes its card. */
  abstract close(silent?: boolean): void;

  override postInit(): void {
    this.framework.subscribe(this, this.channels);
    for (const { lends } of this.kinds) Object.assign(this, lends);
  }

  override handleEvent(event: EventName, data: EventData): void {
    for (const { follows } of this.kinds) follows?.[event]?.(data);
  }

  private get kinds(): CardKind[] {
    return Object.values(globalThis.card_kinds[this.layer]);
  }

  protected open(kind: CardKind, data: unknown, frame: Markup, below?: 'header'): void {
    const before = this.card?.open && this.card.kind;
    const element = openLayer(frame, {
      leaves: below,
      context: kind.context,
      lasting: kind.lasting && 'app',
      close: () => wayOut(kind, element)?.click(),
      reload: kind.load ? () => card.load() : kind.reload,
      offers: !kind.outlasts_doubt,
      before_news: true,
      over: () => kind.over?.(),
    });
    if (before) before.over?.();
    const card = new OpenCard(this, kind, data, element);
    this.card = card;
    this.events = { ...this.controls };
    for (const [event, tap] of Object.entries(kind.taps ?? {})) {
      this.events[event] = (_event, control) => tap(card, control);
    }
    this.setElement(element);
    if (kind.analytics) setAnalyticsScreen(kind.analytics);
    if (kind.load) this.framework.inTurn(() => card.load());
    else card.fill();
  }
}

const wayOut = ({ way_out = WAY_OUT }: CardKind, card: HTMLElement) =>
  card.querySelector<HTMLElement>(way_out);

export const placeOf = ({ place }: CardKind, data: unknown): string | undefined =>
  typeof place === 'function' ? place(data) : place;

class OpenCard implements Card {
  answer: unknown;

  constructor(
    private readonly layer: CardLayer,
    readonly kind: CardKind,
    readonly data: unknown,
    readonly element: HTMLElement,
  ) {}

  get open(): boolean {
    return this.element.isConnected;
  }

  close(silent?: boolean): void {
    if (this.open) this.layer.close(silent);
  }

  async load(): Promise<void> {
    // It may have been closed while it waited for its turn.
    if (!this.open) return;
    try {
      const reply = await this.kind.load!(this.data);
      if (!this.open) return;
      if (reply.state === 'answered') {
        if (!reply.answer) throw new TypeError('The answer is empty');
        this.answer = reply.answer;
        this.fill();
      } else this.close();
    } catch (error) {
      this.fail(error);
    }
  }

  fill(): void {
    let content: ReturnType<CardKind['draw']>;
    try {
      content = this.kind.draw(this);
    } catch (error) {
      this.fail(error);
      return;
    }
    // The kind may have closed the card itself, or opened another in its place.
    if (!this.open) return;
    if (!content) {
      this.close();
      return;
    }
    if (content instanceof Markup) draw(this.element, content);
    else this.element.replaceChildren(content);
    this.kind.drawn?.(this);
    if (this.open && !this.kind.holds && !wayOut(this.kind, this.element)) {
      framework.err('CardLayer :: A card without a way out', {
        title: this.element.textContent.trim().slice(0, 40),
      });
    }
  }

  /** Nobody could close a card without its controls. */
  private fail(error: unknown): void {
    if (!this.open) return;
    this.close();
    reportUnreadable('card', error);
  }
}
