import { openScreen } from '../../../app/open_screen';
import { QorLanguage } from '../../../plugins/qor_language';
import { act } from '../../../ui/action';
import type { Card, CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';
import { exactlyTrue } from '../../../ui/outcome';
import { toast } from '../../../ui/toast';

async function confirmIgnore(card: Card, button: HTMLElement): Promise<void> {
  const done = await act(button, 'do_ignore_invite_all/', {
    success: ['response.txn', exactlyTrue],
    req_id: 'IgnoreConfirmView.confirmIgnore',
    waits: true,
  });
  if (!done) return;
  toast.outcome(done);
  card.close();
  if (done.success) openScreen('game_alerts_view');
}

/** Nobody who asked comes back by themselves: the player is asked first. */
export const ignore_invites: CardKind = {
  draw: () => html('confirm_ignore_modal_template', QorLanguage.extend('ignore_invites')),
  taps: { 'click #bb_confirm_ignore': confirmIgnore },
};
