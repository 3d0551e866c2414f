import { loadedPlayer } from '../../../app/loaded_player';
import type { CardKind } from '../../../ui/card_kind';
import { findCardKind } from '../../../ui/cards';
import { byId, removeById } from '../../../ui/dom';
import { drawFirst, html } from '../../../ui/markup';
import { equalsOne } from '../../../ui/outcome';
import { findView } from '../../../ui/registered';
import { CardLayer } from '../card_layer';

/** A view of another screen that the card can hold. */
interface Injectable {
  injectable: boolean;
  render(): Element;
  postRender?(): void;
  rebind?(): void;
  stopListening?(): void;
  remove?(): void;
}

/** The cards that cover the whole page: lost connections, a new version, news that hold the player up. */
export class CardView extends CardLayer {
  protected readonly layer = 'card';
  protected readonly channels = ['app'];
  protected readonly controls = {
    'click #bb_dismiss_card': 'dismissCard',
    'click .bb_close_inline_card': 'dismissCard',
    'click #bb_close_inline_card_no_redir': 'dismissCardNoRedir',
    'click .bb_close_inline_card_no_redir': 'dismissCardNoRedir',
  };

  injectable: Injectable | false = false;
  /** What was asked for last while another card held the layer. */
  pending: { kind: string; data: unknown } | false = false;

  get locked(): boolean {
    return this.kind?.locks === true && this.card?.open === true;
  }

  override render(name: string, data?: unknown): this {
    const kind = findCardKind(this.layer, name);
    if (!kind) return this;
    if (this.locked && kind !== this.kind) {
      this.pending = { kind: name, data };
      return this;
    }
    this.open(kind, data, this.place(kind, data));
    return this;
  }

  /** Holds another view's element. One that doesn't say that it can be held closes the card. */
  renderInjectable(view: Injectable): void {
    if (this.locked) return;
    if (typeof view?.render !== 'function' || view.injectable !== true) {
      this.dismissCardNoRedir();
      return;
    }
    const element = this.place();
    this.injectable = view;
    element.replaceChildren(view.render());
    view.postRender?.();
    view.rebind?.();
    this.setElement(element);
  }

  /** Closes the card and leads home, unless the player is about to choose a character. */
  dismissCard(): void {
    this.dismissCardNoRedir();
    const player = loadedPlayer();
    if (!player || equalsOne(player.get('char_sel'))) return;
    const footer = findView('footer');
    if (footer) footer.navHome();
  }

  dismissCardNoRedir(): void {
    if (!this.locked) this.close();
  }

  override close(): void {
    removeById('card_container');
    this.cleanInjectable();
    const { pending } = this;
    this.pending = false;
    if (pending) this.render(pending.kind, pending.data);
  }

  cleanInjectable(): void {
    if (!this.injectable) return;
    this.injectable.stopListening?.();
    this.injectable.remove?.();
    this.injectable = false;
  }

  private place(kind?: CardKind, data?: unknown): HTMLElement {
    removeById('card_container');
    this.cleanInjectable();
    const place = typeof kind?.place === 'function' ? kind.place(data) : kind?.place;
    drawFirst('mobile_wrapper', html('generic_card_template', { place: place ?? 'top-0 bg-card' }));
    return byId('card_container')!;
  }
}
