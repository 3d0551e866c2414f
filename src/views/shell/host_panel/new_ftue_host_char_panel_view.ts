import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { byId, hide, show } from '../../../ui/dom';
import { closeLayer, openLayer } from '../../../ui/layers';
import { clean, draw, html } from '../../../ui/markup';

/** What happens once the last text was read. */
interface FollowUp {
  callback: (...args: never[]) => unknown;
  scope: object;
  args?: unknown[];
}

/** The host character, who leads newcomers through the tutorial: one text after another, at the player's pace. */
export class NewFtueHostCharPanelView extends QorView {
  override events: Taps<NewFtueHostCharPanelView> = { 'click #bb_close_panel': 'update' };

  text_array: string[] = [];
  text_index = 0;
  ftue_host_timeout_duration = 1000;
  private ftue_host_timeout?: ReturnType<typeof setTimeout>;
  private follow_up?: FollowUp;

  override render(texts: string[], followUp?: FollowUp): void {
    if (texts.length === 0) return;
    this.follow_up = followUp;
    this.text_array = texts;
    this.text_index = 0;
    const next_button = QorLanguage.fetch('user_ftue.next_button');
    const host = html('new_ftue_host_char_template', { next_button });
    this.setElement(openLayer(host, { lasting: 'guide', close: 'never' }));
    this.update();
  }

  /** Shows the next text; after the last one the host leaves. */
  update(): void {
    clearTimeout(this.ftue_host_timeout);
    const text = this.text_array[this.text_index];
    this.text_index += 1;
    if (text === undefined) {
      this.close();
      return;
    }
    draw('speech_bubble_text', clean(text));
    hide('ftue_host_next');
    this.ftue_host_timeout = setTimeout(() => {
      show('ftue_host_next');
      byId('ftue_host_next')?.focus();
    }, this.ftue_host_timeout_duration);
  }

  close(): void {
    const followUp = this.follow_up;
    this.clearCallbacks();
    closeLayer('host_char_contents');
    // It may bring the host back at once.
    followUp?.callback.apply(followUp.scope, (followUp.args ?? []) as never[]);
  }

  clearCallbacks(): void {
    this.follow_up = undefined;
  }
}
