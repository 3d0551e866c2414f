import { reboot } from '../../../app/controller/sleep';
import { isInTutorial, loadedPlayer } from '../../../app/loaded_player';
import { QorLanguage, type Token } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { html } from '../../../ui/markup';

/** A message that holds the player up. Closing it leads home. */
export const modal: CardKind<string> = {
  // At the door, players see where they stand.
  place: () => (loadedPlayer() ? undefined : 'top-0 bg-shadow-overlay'),
  draw: ({ data }) => html('inline_card_modal_template', { msg: data }),
  // The tutorial leads one way only: the step that didn't open comes anew.
  over: () => isInTutorial() && reboot(),
};

const copied = (text: Token, closer: string): CardKind => ({
  draw: () => html('card_copied_template', { msg: QorLanguage.fetch(text), closer }),
});

export const user_id_copy = copied('card.user_id_copy_clipboard', 'bb_close_inline_card');
export const group_chat_url_copy = copied('card.gc_url_copy_clipboard', 'bb_close_inline_card_no_redir');

export const facebook_login_failure: CardKind<unknown> = {
  way_out: '#bb_dismiss_card',
  draw({ data }) {
    const texts: Record<string, string | undefined> = QorLanguage.getDictionary('card');
    const error = typeof data === 'string' && texts[data];
    return html('card_login_failure_template', QorLanguage.extend('card', { error }));
  },
};
