/*
 * Draws two cards about invite codes: one hands out the player's own code by clipboard or chat,
 * the other sends in a friend's. Results appear as toasts. A refused code also marks the field and
 * shows the reason, until the player types again or submits.
 */
import { playerField } from '../../../app/loaded_player';
import { openScreen } from '../../../app/open_screen';
import { postInChat } from '../../../app/share';
import { phone } from '../../../phone';
import { framework } from '../../../plugins/framework';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { act } from '../../../ui/action';
import type { CardKind } from '../../../ui/card_kind';
import { byId, hide, setText, show, type, typed } from '../../../ui/dom';
import { htmlWith, plainText } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';
import { exactlyTrue } from '../../../ui/outcome';
import { toast } from '../../../ui/toast';

const part = htmlWith('invite');

const text = (key: TextOf<'invite'>): string => QorLanguage.fetch(`invite.${key}`);

async function copyCode(): Promise<void> {
  try {
    // Where there is no clipboard, the call throws inside the `try` and ends in the same toast as
    // a failed copy.
    await phone.clipboard!.copy(String(playerField('invite_code')));
    toast.success(text('code_copied'));
  } catch {
    toast.failure(text('cant_copy'));
  }
}

/** The player's own code, for friends. */
export const invite_share_code: CardKind = {
  // A missing faction id counts as 0, which means no faction.
  draw: () =>
    part('invite_share_code_template', {
      code: playerField('invite_code'),
      copies: Boolean(phone.clipboard),
      in_faction: (integer(playerField('faction_id')) ?? 0) > 0,
    }),
  taps: {
    'click #bb_clan_copy_button': copyCode,
    // In a browser, a mouse selects it.
    'click #bb_invite_code': () => framework.currentTarget() !== 'web' && copyCode(),
    // The room is read from the tapped element, so one handler serves them all.
    async 'click .share-code'(_card, { dataset }) {
      const shared = await postInChat(String(playerField('invite_url') || ''), dataset.room!);
      if (shared) toast.success(text('code_shared'));
      else toast.failure(text('code_not_shared'));
    },
  },
};

function showRefusal(reason: string): void {
  toast.failure(text('invalid_code'));
  byId('invite_code')?.setAttribute('aria-invalid', 'true');
  // A reason gets a star in front; without one the text stays empty instead of showing a lone
  // star.
  setText('invite_failure_msg', reason && `* ${reason}`);
  show('invite_failure_response');
}

function forgetRefusal(): void {
  byId('invite_code')?.removeAttribute('aria-invalid');
  hide('invite_failure_response');
}

/** A friend's code asks that friend into the squad. */
export const invite_input_code: CardKind = {
  draw: () => part('invite_input_code_template'),
  taps: {
    'input #invite_code': forgetRefusal,
    async 'submit #invite_code_form'(_card, form) {
      // Clears the last refusal before asking, so that it doesn't stand beside the new result.
      forgetRefusal();
      // Blank input is still sent, only without a `code` field, which leaves the answer to the
      // server.
      const code = typed('invite_code').trim();
      const sent = await act(form.querySelector('.button:not(.link)'), 'do_submit_invite_code/', {
        req_id: 'InviteInputCodeView.submitCode',
        method: 'POST',
        data: code ? { code } : {},
        success: ['submit_code_response.txn', exactlyTrue],
      });
      // Only success empties the field; after a refusal the code stays there to be corrected. With
      // no outcome, nothing is shown here.
      if (sent?.success) {
        toast.success(text('invite_sent'));
        type('invite_code', '');
      } else if (sent) showRefusal(plainText(sent.message));
    },
    'click #bb_my_accounts'(card) {
      card.close();
      openScreen('server_settings_view');
    },
  },
};
