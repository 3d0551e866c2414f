import type { Taps } from '../../../plugins/qor_view';
import { byId, setText } from '../../../ui/dom';
import { drawChanged, html } from '../../../ui/markup';
import { picture } from '../../../ui/picture';
import { WarRegion } from './region';

/** The keys at the bottom of a mode. Most of them are for those who fight; the others hear what they would need. */
export class BaseWarsFooter extends WarRegion {
  override events: Taps<BaseWarsFooter> = { 'click .war-key': 'press' };

  protected readonly place = 'footer';

  override render(): void {
    const { war } = this;
    const keys = this.keys().map((key) => ({ ...key, label: war.named(key.label) }));
    const strip = war.fights && war.mode.strip?.(war.header);
    const page = {
      keys,
      strip: strip && { ...strip, text: war.named(strip.text) },
      attack: picture('power_attack'),
      stamina: war.stamina,
    };
    drawChanged(this.placeId, html('wars_footer_template', this.texts(page)));
    this.take();
  }

  press(_event: Event, button: HTMLElement): void {
    const key = this.keys().find(({ id }) => id === button.id);
    if (key?.free || this.war.fights) key?.press(this.war);
    else this.war.openLock();
  }

  /** The amount was changed. */
  showStamina(): void {
    if (byId(this.placeId)) setText('wars_stamina_badge', this.war.stamina);
  }

  private keys() {
    return this.war.mode.keys(this.war.standing);
  }
}
