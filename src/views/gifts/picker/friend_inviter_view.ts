import { setInlineContext } from '../../../app/controller/contexts';
import type { Gift } from '../../../contract/gifts';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { type, typed } from '../../../ui/dom';
import { html } from '../../../ui/markup';
import { scrollPageTo, scrollPageUp, showPage } from '../../../ui/page';
import { findView } from '../../../ui/registered';

/** Whom a gift shall go to: the gift, a search, and the list of allies. */
export class FriendInviterView extends QorView {
  override events: Taps<FriendInviterView> = {
    'input #search_friends_val': 'search',
    'focus #search_friends_val': 'clearSearch',
  };

  private gift!: Gift;

  setGiftMode(gift: Gift): void {
    this.gift = gift;
  }

  override render(): void {
    setInlineContext('friend_inviter_active_view', { returns: false });
    const page = QorLanguage.extend('invite', { ...this.gift });
    showPage(this, QorLanguage.fetch('invite.share_gift'), html('friend_inviter_template', page));
    scrollPageUp();
    findView('friend_inviter_active_view', { gift: this.gift }).renderGifts();
  }

  /** Over a keyboard there is room for the field and the first one found, and for little else. */
  search(_event: Event, field: HTMLElement): void {
    this.filterFriends();
    scrollPageTo(field, 6);
  }

  /** Also for a list that has come since. */
  filterFriends(): void {
    const wanted = typed('search_friends_val').trim().toLowerCase();
    for (const row of this.el.querySelectorAll<HTMLElement>('.ally-pick')) {
      const name = row.querySelector('.row-title')!.textContent!.toLowerCase();
      row.hidden = !name.includes(wanted);
    }
  }

  clearSearch(): void {
    type('search_friends_val', '');
    this.filterFriends();
  }
}
