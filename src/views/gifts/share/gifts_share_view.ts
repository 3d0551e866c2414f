/*
 * Shows gifts by tier and decides what a tap on one does: send it to a single player, put it in a
 * place of the wishlist, or go on to picking allies. render and reRenderShare draw the page and
 * set the purpose through setPurpose, and shareGift reads it at the tap. Drawing the tiers also
 * stores their gifts by id, which is where the tap finds its gift. Sending to one player and
 * swapping a wish both leave the page after the server's reply.
 */
import { revertContext, setFullscreenContext } from '../../../app/controller/contexts';
import type { Gift, Tiers } from '../../../contract/gifts';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { act } from '../../../ui/action';
import { byId } from '../../../ui/dom';
import { closeOnBack } from '../../../ui/layers';
import { draw, html, type Markup } from '../../../ui/markup';
import { notRefused, trueLike } from '../../../ui/outcome';
import { scrollPageUp, showTitle } from '../../../ui/page';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { toggleSection } from '../../../ui/section';
import { toast } from '../../../ui/toast';
import { showTab } from '../subview';
import { giftTiers } from './tiers';

/** What the gifts are shown for: one player, or a place of the player's own wishlist. */
export interface ShareOptions {
  single_share_modal?: boolean;
  u_id?: number;
  /**
   * Has no effect together with single_share_modal, which is looked at first.
   */
  from_wishlist?: boolean;
  wl_pos?: number;
}

const text = (key: TextOf<'gifts'>): string => QorLanguage.fetch(`gifts.${key}`);

/** All gifts by their tiers. What a tap on one does belongs to the page that was drawn last. */
export class GiftsShareView extends QorView {
  override events: Taps<GiftsShareView> = {
    'click .gift': 'shareGift',
    'click .gift-tier': 'toggleTier',
  };

  private gifts = new Map<string, Gift>();
  /**
   * At most one of these two is set by the pages drawn here. With both undefined, a tap leads to
   * the picker of allies.
   */
  private single_send_uid?: number;
  private from_wl_pos?: number;

  /** For friends who are picked next. */
  override render(answer: Tiers & { from_send_msg?: string }): void {
    // Drops the purpose of an earlier page, so a tap can't still send to the player or fill the
    // place chosen there.
    this.setPurpose({});
    showTab(this, {
      action: answer.from_send_msg && html('gift_sent_template', { message: answer.from_send_msg }),
      content: this.tiers(answer),
    });
  }

  async reRenderShare({ single_share_modal, u_id, from_wishlist, wl_pos }: ShareOptions): Promise<void> {
    const single = single_share_modal === true;
    // The target goes along just for a single player; spreading false adds nothing to the data.
    const reply = await this.framework.ask('view_gift_send/', {
      req_id: 'GiftsShareView.reRenderShare',
      data: { tiered_array: 'true', ...(single && { target_uid: u_id }) },
      waits: true,
    });
    if (reply.state !== 'answered') return;
    if (single) this.renderSingleGiftFullPage(reply.answer, u_id!);
    else {
      // render clears the purpose, so the wishlist place has to be set after it. In the other
      // order a tap would open the picker.
      this.render(reply.answer);
      if (from_wishlist === true) this.fillWish(wl_pos);
    }
  }

  renderSingleGiftFullPage(answer: Tiers, u_id: number): void {
    setFullscreenContext('share_gift_modal_view', { about: { id: String(u_id) } });
    this.setPurpose({ u_id });
    const page = QorLanguage.extend('gifts', { tiers: this.tiers(answer) });
    draw('game_content', html('share_gift_full_modal_template', page));
    // The page was put in directly, so the view is bound to its new root for the taps on gifts and
    // tiers to arrive.
    this.setElement(byId('game_content')?.firstElementChild ?? null);
    showTitle(text('send_a_gift'), true);
    scrollPageUp();
  }

  async shareGift(_event: Event, button: HTMLElement): Promise<void> {
    const gift = this.gifts.get(button.dataset.id!)!;
    // Tested against undefined and not for truth, so that a wishlist position of 0 still counts as
    // a place.
    if (this.single_send_uid !== undefined) await this.sendToOne(button, gift, this.single_send_uid);
    else if (this.from_wl_pos !== undefined) await this.swapWish(button, gift, this.from_wl_pos);
    else {
      const picker = findView('friend_inviter_view');
      picker.setGiftMode(gift);
      picker.render();
    }
  }

  toggleTier(_event: Event, heading: HTMLElement): void {
    toggleSection(heading);
  }

  private setPurpose({ u_id, wl_pos }: ShareOptions): void {
    // Both are written each time, and a value left out becomes undefined. Setting one purpose
    // thereby ends the other.
    this.single_send_uid = u_id;
    this.from_wl_pos = wl_pos;
  }

  private fillWish(wl_pos?: number): void {
    this.setPurpose({ wl_pos });
    scrollPageUp();
    // Going back leads to the wishlist from which the place was chosen.
    closeOnBack(this.el, () => findView('gifts_wishlist_view').reRenderWishlist());
  }

  private async sendToOne(button: HTMLElement, { id }: Gift, u_id: number): Promise<void> {
    const sent = await act(button, path('send_single_gift', id, u_id), {
      success: ['txn', trueLike],
      req_id: 'GiftsShareView.shareGift',
    });
    if (!sent) return;
    if (sent.success) toast.success(text('gift_sent'));
    else toast.outcome(sent, text('unable_to_send_gift'));
    // The page is left after a refusal too, once its message is shown. It stays only if act gave
    // no result.
    revertContext();
  }

  private async swapWish(button: HTMLElement, { id }: Gift, position: number): Promise<void> {
    const swapped = await act(button, path('swap_wishlist_item', id, position), {
      success: ['txn', notRefused],
      req_id: 'GiftsShareView.shareGift',
    });
    if (!swapped) return;
    if (!swapped.success) toast.outcome(swapped, text('error_try_again'));
    // Redrawn after a refusal as well, so the player returns to the wishlist in either case.
    findView('gifts_wishlist_view').reRenderWishlist();
  }

  private tiers(answer: Tiers): Markup {
    const tiers = giftTiers(answer, text('gift_wishlist'));
    // Entries are added or overwritten by id and not cleared, so a gift on the newest page is
    // found with its latest data.
    for (const gift of tiers.flatMap(({ gifts }) => gifts)) this.gifts.set(String(gift.id), gift);
    return html('gift_share_content_template', QorLanguage.extend('gifts', { tiers }));
  }
}
