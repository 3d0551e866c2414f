import { setInlineContext } from '../../../app/controller/contexts';
import type { AnswerTo } from '../../../contract';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { htmlWith } from '../../../ui/markup';
import { findView } from '../../../ui/registered';
import { showTab } from '../subview';
import { wishSlots } from './slots';

const part = htmlWith('gifts');

/** What the player would like to get. Allies see it when they send a gift. */
export class GiftsWishlistView extends QorView {
  override events: Taps<GiftsWishlistView> = { 'click .wish-change': 'swapItem' };

  override render({ wishlist }: AnswerTo<'get_wishlist'>): void {
    const size = this.framework.config<number>('wishlist_size') || 5;
    const slots = wishSlots(listOf(wishlist), size, QorLanguage.fetch('gifts.empty_slot'));
    showTab(this, {
      action: part('gift_wishlist_header_template'),
      content: part('gift_wishlist_content_template', { slots }),
    });
  }

  swapItem(_event: Event, { dataset }: HTMLElement): void {
    findView('gifts_share_view').reRenderShare({ from_wishlist: true, wl_pos: Number(dataset.wl_pos) });
  }

  async reRenderWishlist(): Promise<void> {
    const reply = await this.framework.ask('get_wishlist/', {
      req_id: 'GiftsWishlistView.reRenderWishlist',
      waits: true,
    });
    if (reply.state !== 'answered') return;
    setInlineContext('gifts_wishlist_view');
    this.render(reply.answer);
  }
}
