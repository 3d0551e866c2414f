import { draw, html, type Markup } from '../../../ui/markup';
import { trueLike } from '../../../ui/outcome';
import type { BaseWars } from './base_wars';
import { withTexts } from './region';

/** The buttons that save a target or drop it again, by where they stand. */
const BUTTONS = {
  result: { id: 'fw_save_target', save: 'fw_save_target', drop: 'fw_drop_target' },
  feed: { id: '', save: 'bb_fw_feed_save', drop: 'bb_fw_feed_drop' },
  profile: {
    id: 'ba_profile_save_target_btn',
    save: 'ba_profile_save_target',
    drop: 'ba_profile_drop_target',
  },
};
type Place = keyof typeof BUTTONS;

/** Whom the player has saved. All buttons follow it, wherever they stand. */
export class SavedTargets {
  private readonly saved = new Map<string, boolean>();

  constructor(private readonly war: BaseWars) {}

  has(enid: string): boolean {
    return this.saved.get(enid) ?? false;
  }

  clear(): void {
    this.saved.clear();
  }

  /** An answer has told how it is. */
  mark(enid: string, saved: unknown): void {
    this.saved.set(enid, trueLike(saved));
    for (const button of document.querySelectorAll<HTMLElement>('.war-keep')) {
      if (button.dataset.enid !== enid) continue;
      const place = button.dataset.place as Place;
      const { save, drop } = BUTTONS[place];
      button.classList.toggle(drop, this.has(enid));
      button.classList.toggle(save, !this.has(enid));
      draw(button, this.label(enid, place));
    }
  }

  button(enid: string, place: Place): Markup {
    const { id, save, drop } = BUTTONS[place];
    const now = this.has(enid) ? drop : save;
    return html('wars_keep_template', { enid, place, id, now, label: this.label(enid, place) });
  }

  private label(enid: string, place: Place): Markup {
    const whole = place === 'profile';
    return html('wars_keep_label_template', withTexts(this.war.mode.key, { saved: this.has(enid), whole }));
  }
}
