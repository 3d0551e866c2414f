/*
 * Lets the player step an amount up or down within a range, in a sheet that opens as a layer. The
 * view works on the caller's own choice object: steps and picks write into it, and drawValue then
 * brings the number and the two buttons into line. The choice has to be given to postInit before
 * render reads it.
 */
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { type Choice, canStep } from '../../../ui/chooser';
import { openLayer } from '../../../ui/layers';
import { html, type Markup } from '../../../ui/markup';

/** A little less, a little more, and the kinds to choose between where there are several. */
export class AmountChooserView extends QorView {
  override events: Taps<AmountChooserView> = {
    'click .chooser-less': 'less',
    'click .chooser-more': 'more',
    'click .chooser-kind': 'pick',
    'click .chooser-done': 'close',
    'click .chooser-confirm': 'confirm',
  };

  private choice!: Choice;

  override postInit(choice: Choice): void {
    this.choice = choice;
    // The caller's own taps join the controls above, and win where the selector is the same.
    Object.assign(this.events, choice.taps);
  }

  override render(): void {
    this.setElement(openLayer(this.sheet(), { close: () => this.close() }));
    this.drawValue();
  }

  less(): void {
    this.step(-this.choice.range.step);
  }

  more(): void {
    this.step(this.choice.range.step);
  }

  pick(_event: Event, tile: HTMLElement): void {
    // Whatever the kind gives back, such as a new range or value, overwrites those fields of the
    // choice. Unlike a step, this doesn't call changed.
    Object.assign(this.choice, this.choice.kind?.(tile.dataset.kind!));
    for (const each of this.el.querySelectorAll('.chooser-kind')) each.ariaChecked = String(each === tile);
    this.drawValue();
  }

  async confirm(_event: Event, button: HTMLElement): Promise<void> {
    // If the tap fails, the sheet isn't cleaned up here. Confirming doesn't go through close, so
    // done isn't called from this method.
    await this.choice.confirm!.tap(button);
    this.clean();
  }

  close(): void {
    // A second close stops here, so done runs once.
    if (this.cleaned) return;
    this.clean();
    this.choice.done?.();
  }

  private sheet(): Markup {
    const { label = QorLanguage.fetch('chooser.select') } = this.choice;
    return html('chooser_template', QorLanguage.extend('chooser', { ...this.choice, label }));
  }

  private step(by: number): void {
    const { choice } = this;
    // A refused step leaves the value as it is and tells the caller nothing.
    if (!canStep(choice.value, by, choice.range)) return;
    choice.value += by;
    choice.changed(choice.value);
    this.drawValue();
  }

  private drawValue(): void {
    const { value, range, words = String } = this.choice;
    this.el.querySelector('.chooser-value')!.textContent = words(value);
    for (const [name, by] of [
      ['.chooser-less', -range.step],
      ['.chooser-more', range.step],
    ] as const) {
      this.el.querySelector(name)?.classList.toggle('disabled', !canStep(value, by, range));
    }
  }
}
