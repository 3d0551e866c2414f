import { loadedPlayer } from '../../../app/loaded_player';
import type { Channel } from '../../../events';
import type { CardKind } from '../../../ui/card_kind';
import { findCardKind } from '../../../ui/cards';
import { closeLayer } from '../../../ui/layers';
import { html } from '../../../ui/markup';
import { equalsOne } from '../../../ui/outcome';
import { findView } from '../../../ui/registered';
import { holdsTypedText } from '../../../ui/typed_text';
import { CardLayer, placeOf } from '../card_layer';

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
  protected readonly channels: Channel[] = ['app'];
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
    return this.card?.kind.locks === true && this.card.open;
  }

  override render(name: string, data?: unknown): this {
    const kind = findCardKind(this.layer, name);
    if (!kind) return this;
    if (this.locked && kind !== this.card?.kind) {
      this.pending = { kind: name, data };
      return this;
    }
    this.show(kind, data);
    return this;
  }

  /** Holds another view's element. One that doesn't say that it can be held closes the card. */
  renderInjectable(view: Injectable): void {
    if (this.locked) return;
    if (typeof view?.render !== 'function' || view.injectable !== true) {
      this.dismissCardNoRedir();
      return;
    }
    this.show({
      draw: () => view.render(),
      drawn() {
        view.postRender?.();
        view.rebind?.();
      },
    });
    this.injectable = view;
  }

  /** Closes the card and leads home, unless the tutorial guides the player, or they have begun to write. */
  dismissCard(): void {
    this.dismissCardNoRedir();
    const player = loadedPlayer();
    if (!player || player.isInFtue() || equalsOne(player.get('char_sel')) || holdsTypedText()) return;
    findView('footer').navHome();
  }

  dismissCardNoRedir(): void {
    if (!this.locked) this.close();
  }

  override close(): void {
    closeLayer('card_container');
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

  private show(kind: CardKind, data?: unknown): void {
    this.cleanInjectable();
    const place = placeOf(kind, data) ?? 'top-0 bg-card';
    this.open(kind, data, html('generic_card_template', { place }));
  }
}
