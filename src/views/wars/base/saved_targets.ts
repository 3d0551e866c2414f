import { act } from '../../../ui/action';
import { draw, html, type Markup } from '../../../ui/markup';
import type { Count } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';
import { toast } from '../../../ui/toast';
import type { BaseWars } from './base_wars';
import { withTexts } from './region';
import { request } from './request';

/** A button that saves a target or drops it again: its class says which. */
interface KeepButton {
  id?: string;
  save: string;
  drop: string;
  /** There is room for all that it does. */
  whole?: true;
}

/** Whom the player has saved. All buttons follow it, wherever they stand. */
export class SavedTargets {
  /** By their ids, which come as a number or a text. */
  private readonly saved = new Map<string, boolean>();

  constructor(private readonly war: BaseWars) {}

  has(enid: Count): boolean {
    return this.saved.get(String(enid)) ?? false;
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
      success: ['response.txn', trueLike],
      req_id: save ? 'BaseWars.saveTarget' : 'BaseWars.dropTarget',
    });
    if (!done) return;
    if (done.success) {
      this.mark(enid, save);
      toast.success(war.text(save ? 'target_saved' : 'target_dropped'));
    } else toast.outcome(done, war.text(save ? 'unable_to_save_target' : 'unable_to_remove'));
    // A refusal may come because the list isn't as it's shown.
    if (war.isShown(war.list)) war.list.follow();
  }

  /** An answer has told how it is. */
  mark(enid: Count, saved: unknown): void {
    this.saved.set(String(enid), trueLike(saved));
    for (const button of document.querySelectorAll<HTMLElement>('.war-keep')) {
      if (button.dataset.enid !== String(enid)) continue;
      const { save, drop, whole } = button.dataset;
      for (const name of [drop!, 'war-drop']) button.classList.toggle(name, this.has(enid));
      for (const name of [save!, 'war-save']) button.classList.toggle(name, !this.has(enid));
      draw(button, this.label(enid, whole === 'true'));
    }
  }

  button(enid: Count, look: KeepButton): Markup {
    const { save, drop, whole = false } = look;
    const saved = this.has(enid);
    const now = saved ? drop : save;
    const label = this.label(enid, whole);
    return html('wars_keep_template', { id: '', ...look, whole, enid, saved, now, label });
  }

  private label(enid: Count, whole: boolean): Markup {
    return html('wars_keep_label_template', withTexts(this.war.mode.key, { saved: this.has(enid), whole }));
  }
}
