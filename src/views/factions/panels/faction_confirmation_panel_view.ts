import { renewHandshake } from '../../../app/controller/chat';
import { openScreen } from '../../../app/open_screen';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { act } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { html, plainText } from '../../../ui/markup';
import { notDenied } from '../../../ui/outcome';
import { BottomPanel } from '../../../ui/panel';
import { sayRefusal } from '../answers';

/** Asks before the player leaves their faction. */
export class FactionConfirmationPanelView extends BottomPanel {
  override events: Taps<FactionConfirmationPanelView> = {
    'click #bb_leave_faction': 'leaveFaction',
    'click #bb_close_faction_panel': 'close',
  };

  override render(): void {
    this.slideIn(html('faction_panel_template', QorLanguage.extend('faction')));
  }

  async leaveFaction(_event: Event, button: HTMLElement): Promise<void> {
    const left = await act(button, 'leave_faction/', {
      success: ['txn', notDenied],
      req_id: 'FactionConfirmationPanelView.leaveFaction',
    });
    if (!left) return;
    renewHandshake();
    this.close();
    if (left.success) {
      await openScreen('faction_list_view');
      // They are closed to the player now: no back step leads there.
      const contexts = this.framework.fetchObject('context');
      if (contexts) contexts.deleteContext('faction_settings');
    }
    const { response } = left.answer;
    if (response) openCard('modal', plainText(response));
    else if (!left.success) sayRefusal(left);
  }
}
