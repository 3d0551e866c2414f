import { act } from '../../../ui/action';
import { draw, html, type Markup, plainText } from '../../../ui/markup';
import { exactlyTrue, trueLike } from '../../../ui/outcome';
import type { BaseWars } from './base_wars';
import { withTexts } from './region';
import { request } from './request';

/** The buttons that save a target or drop it again, by where they stand. With room for it, they say all they do. */
const BUTTONS = {
  result: { id: 'fw_save_target', save: 'fw_save_target', drop: 'fw_drop_target', whole: false },
  feed: { id: '', save: 'bb_fw_feed_save', drop: 'bb_fw_feed_drop', whole: false },
  profile: {
    id: 'ba_profile_save_target_btn',
    save: 'ba_profile_save_target',
    drop: 'ba_profile_drop_target',
    whole: true,
  },
  faction: { id: '', save: 'bb_fw_save_target', drop: 'bb_fw_drop_target', whole: true },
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

  /** Saves a target, or drops one that is saved. */
  async toggle(control: Element, enid: string): Promise<void> {
    const { war } = this;
    const { paths } = war.mode;
    const save = !this.has(enid);
    const done = await act(control, request(save ? paths.save : paths.drop, enid), {
      success: ['response.txn', exactlyTrue],
      req_id: save ? 'BaseWars.saveTarget' : 'BaseWars.dropTarget',
    });
    if (!done) return;
    if (!done.success) {
      war.say(plainText(done.message) || war.text(save ? 'unable_to_save_target' : 'unable_to_remove'));
      return;
    }
    this.mark(enid, save);
    war.say(war.text(save ? 'target_saved' : 'target_dropped'), true);
    if (war.isShown(war.list)) war.list.follow();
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
    const { whole } = BUTTONS[place];
    return html('wars_keep_label_template', withTexts(this.war.mode.key, { saved: this.has(enid), whole }));
  }
}
