/*
 * Lists the allies who can receive a chosen gift, lets the player mark some of them and sends the
 * gift to those. renderGifts draws the frame and the sort and filter menu, whose choices lead to
 * sortFilterList and from there to load. load fetches a page, narrows and orders it with giftable,
 * and gives it to the picks, which hold the marked ids until sendGifts reads them. The gift has to
 * be set through postInit before anything is sent.
 */
import { AllyPicks } from '../../../app/allies/ally_picks';
import { openScreen } from '../../../app/open_screen';
import type { Gift } from '../../../contract/gifts';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { act, askOnce } from '../../../ui/action';
import { byId, setText } from '../../../ui/dom';
import { draw, htmlWith } from '../../../ui/markup';
import { trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { toast } from '../../../ui/toast';
import { type AllyFilter, giftable } from './giftable';
import type { ShareGiftSortFilterView } from './share_gift_sort_filter_view';

const part = htmlWith('invite');

const SORT = 'share_gift_list_sort_value';
const FILTER = 'share_gift_list_filter_value';

/** The allies who can get the gift, page by page, and those of them who shall. */
export class FriendInviterActiveView extends QorView {
  override events: Taps<FriendInviterActiveView> = {
    'click .ally-pick': 'toggleUserSelection',
    'click #select_all_friends': 'toggleAll',
    'click #bb_send_gifts': 'sendGifts',
    'click #bb_more_allies': 'inGameMore',
    'click #bb_grow_squad': 'renderMob',
  };

  private gift!: Gift;
  private sort_filter!: ShareGiftSortFilterView;
  /**
   * The page last shown, so that a change of order alone loads the same page again.
   */
  private ingame_page = 1;
  private readonly picks = new AllyPicks({
    list: 'in_game_friends_container',
    all: 'select_all_friends',
    send: 'bb_send_gifts',
  });

  /**
   * A call without a gift leaves the earlier one in place.
   */
  override postInit({ gift }: { gift?: Gift } = {}): void {
    if (gift) this.gift = gift;
  }

  renderGifts(): Promise<void> {
    draw('social_modal_subview_contents', part('allies_inviter_template'));
    this.setElement('#social_modal_subview_contents');
    // The menu has to exist before sortFilterList runs, which reads the chosen order and group
    // from it.
    this.sort_filter = findView('share_gift_sort_filter', {
      title: QorLanguage.fetch('invite.my_squad'),
      callback: () => this.sortFilterList(),
    });
    this.sort_filter.render();
    return this.sortFilterList();
  }

  /** Another group of allies begins at its first page. */
  sortFilterList(): Promise<void> {
    const { key } = this.sort_filter.chosen('filters');
    // Compared before the new key is written, as the two would be equal afterwards and the page
    // would never go back. With 'all' stored and 'top' chosen on page 3, page 1 is loaded; with
    // just the order changed, page 3 is loaded again.
    if (this.framework.getString(FILTER) !== key) this.ingame_page = 1;
    this.framework.writeString(FILTER, key);
    this.framework.writeString(SORT, this.sort_filter.chosen('sort_values').key);
    return this.load(this.ingame_page);
  }

  toggleUserSelection(_event: Event, row: HTMLElement): void {
    this.picks.toggle(row);
  }

  toggleAll(): void {
    this.picks.toggleAll();
  }

  inGameMore(_event: Event, button: HTMLElement): Promise<void> {
    return this.load(Number(button.dataset.next_page), button);
  }

  renderMob(): void {
    openScreen('squad_view');
  }

  async sendGifts(_event: Event, button: HTMLElement): Promise<void> {
    const sent = await act(button, path('send_multi_gifts', this.gift.id), {
      success: ['txn', trueLike],
      req_id: 'FriendInviterActiveView.sendGifts',
      data: { target_ids: this.picks.ids },
    });
    if (!sent) return;
    if (!sent.success) {
      toast.outcome(sent, QorLanguage.fetch('gifts.unable_to_send_gift'));
      return;
    }
    // The server's words go along to the gifts view, which shows them once on the share tab.
    findView('gifts_view', { sent_success_msg: sent.message }).render('share');
  }

  /** The list stays as it was when the page doesn't come. */
  private async load(page: number, button: Element | null = null): Promise<void> {
    const filter = this.sort_filter.chosen('filters');
    const reply = await askOnce(button, path('load_support_squad', page), {
      req_id: 'FriendInviterActiveView.renderGifts',
      data: { mobile_filter: filter.key },
      waits: true,
    });
    if (reply.state !== 'answered') {
      // If no button for more is on the page, the page that failed is offered again, so the player
      // can repeat the request. A button already there stays as it is.
      if (!byId('bb_more_allies')) this.offerPage(page);
      return;
    }
    const { p_curr, p_max } = reply.answer;
    const alliance = listOf(reply.answer.alliance);
    // Allies may have left since the page was counted.
    if (alliance.length === 0 && page > 1) return this.load(1, button);
    // Reached only with allies on the page, or on page 1. An empty page 1 doesn't start another
    // load, so falling back from a later page ends after one more request.
    this.ingame_page = page;
    // Only an empty answer for 'all' means that there are no allies, and the note then takes the
    // place of the whole content. For a narrower group the menu has to stay, so that the player
    // can choose another.
    if (alliance.length === 0 && filter.key === 'all') {
      draw('social_modal_subview_contents', part('friend_inviter_no_friends_template'));
      return;
    }
    const sort = this.sort_filter.chosen('sort_values').key;
    this.picks.draw(giftable(alliance, filter.key as AllyFilter, sort), part('no_giftable_allies_template'));
    // The rows are new and know nothing of the search text, so the search is applied to them
    // again.
    findView('friend_inviter_view').filterFriends();
    setText('multi_dropdown_header_title', filter.name);
    // Page 2 of 5 offers 3, while page 5 of 5 gives false and offers nothing further.
    this.offerPage(Number(p_curr) < Number(p_max) && Number(p_curr) + 1);
  }

  private offerPage(next_page: number | false): void {
    draw('more_allies', part('more_allies_template', { next_page }));
  }
}
