import { setAnalyticsScreen } from '../../app/controller/analytics';
import type { EventData } from '../../framework/types';
import { QorView } from '../../plugins/qor_view';
import type { Card, CardKind } from '../../ui/card_kind';
import type { CardLayerName } from '../../ui/cards';
import { draw, Markup } from '../../ui/markup';

/** A place where one card at a time is open. What the card shows and does is its kind's affair. */
export abstract class CardLayer extends QorView {
  protected abstract readonly layer: CardLayerName;
  protected abstract readonly channels: string[];
  /** Controls that cards of all kinds may hold. They come before a kind's own. */
  protected abstract readonly controls: QorView['events'];

  protected kind?: CardKind;
  protected card?: Card;

  /** How a kind closes its card. */
  abstract close(silent?: boolean): void;

  override postInit(): void {
    this.framework.subscribe(this, this.channels);
    for (const { lends } of this.kinds) Object.assign(this, lends);
  }

  override handleEvent(event: string, data: EventData): void {
    for (const { follows } of this.kinds) follows?.[event]?.(data);
  }

  private get kinds(): CardKind[] {
    return Object.values(globalThis.card_kinds[this.layer]);
  }

  protected open(kind: CardKind, data: unknown, element: HTMLElement): void {
    const card = new OpenCard(this, data, element);
    this.kind = kind;
    this.card = card;
    this.events = { ...this.controls };
    for (const [event, tap] of Object.entries(kind.taps ?? {})) {
      this.events[event] = (_event, control) => tap(card, control);
    }
    this.setElement(element);
    if (kind.analytics) setAnalyticsScreen(kind.analytics);
    if (kind.load) this.load(kind, card);
    else fill(kind, card);
  }

  private async load(kind: CardKind, card: OpenCard): Promise<void> {
    const reply = await kind.load!(card.data);
    if (!card.open) return;
    if (reply.state !== 'answered') {
      card.close();
      return;
    }
    card.answer = reply.answer;
    fill(kind, card);
  }
}

function fill(kind: CardKind, card: Card): void {
  const content = kind.draw(card);
  // The kind may have closed the card itself, or opened another in its place.
  if (!card.open) return;
  if (!content) {
    card.close();
    return;
  }
  if (content instanceof Markup) draw(card.element, content);
  else card.element.replaceChildren(content);
  kind.drawn?.(card);
}

class OpenCard implements Card {
  answer: unknown;

  constructor(
    private readonly layer: CardLayer,
    readonly data: unknown,
    readonly element: HTMLElement,
  ) {}

  get open(): boolean {
    return this.element.isConnected;
  }

  close(silent?: boolean): void {
    if (this.open) this.layer.close(silent);
  }
}
