/*
 * Shows the gifts an ally has sent and lets the player accept, ignore or return them, one by one
 * or together. render stores the gifts by id, and a tap finds its gift there through the button's
 * dataset. The server's answer then updates badges and the pending count, and just that row is
 * redrawn. The button for the whole list moves through three stages, accept all, send to all and
 * send more, each drawn by the step before it.
 */
import { nothingSent, sentGiftRow, sentGifts } from '../../../app/allies/sent_gifts';
import { updateBadges } from '../../../app/badges';
import { openProfile } from '../../../app/profiles';
import type { AnswerTo } from '../../../contract';
import type { ReceivedGift } from '../../../contract/gifts';
import { listOf } from '../../../plugins/given';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { act, askOnce } from '../../../ui/action';
import { byId, setText, toggle } from '../../../ui/dom';
import { draw, html, type Markup, plainText } from '../../../ui/markup';
import { badgeText } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { redrawRow, rows } from '../../../ui/rows';
import { toast } from '../../../ui/toast';
import { showTab } from '../subview';
import { type GiftReply, giftRow } from './gift_row';

const text = (key: TextOf<'gifts'>): string => QorLanguage.fetch(`gifts.${key}`);

/** One button for all of the list, with what came of the one before. */
const forAll = (name: string, label: TextOf<'gifts'>, face: string, message = ''): Markup =>
  html('gift_send_all_btn_template', { name, label: text(label), face, message });

/** The gifts that allies have sent. */
export class GiftsReceivedView extends QorView {
  override events: Taps<GiftsReceivedView> = {
    'click .gift-accept': 'acceptGift',
    'click .gift-ignore': 'ignoreGift',
    'click .gift-send-back': 'sendBack',
    'click .gift-accept-all': 'acceptAll',
    'click .gift-send-all': 'sendAll',
    'click .gift-send-more': 'sendMore',
    'click .gift-receiver': 'viewReceiver',
  };

  /**
   * Keyed by strings, because the ids that come back from a button's dataset are strings.
   */
  private gifts = new Map<string, ReceivedGift>();
  /**
   * Counted down here as gifts are answered, without loading the list again.
   */
  private pending = 0;

  override render({ gifts, pending_gifts }: AnswerTo<'get_gifts'>): void {
    this.gifts = new Map(listOf(gifts).map((gift) => [String(gift.id), gift]));
    // The tab is drawn before showPending, which looks in the page for the button that accepts
    // all.
    showTab(this, {});
    this.showPending(Number(pending_gifts) || 0);
    rows('gifts_content', gifts, (gift) => this.row(gift), {
      empty: html('no_gifts_template', QorLanguage.extend('gifts')),
    });
  }

  async acceptGift(_event: Event, button: HTMLElement): Promise<void> {
    const taken = await this.answer(button, 'do_accept_gift', 'acceptGift');
    if (!taken) return;
    toast.success(text('gift_accepted'));
    const { record, message } = taken;
    // Whether a gift can be returned comes from the fresh answer, not from the loaded gift, and
    // decides if the row offers to send one back.
    this.reply(button, {
      state: 'accepted',
      can_gift: trueLike(record.can_gift),
      message: plainText(message),
    });
  }

  async ignoreGift(_event: Event, button: HTMLElement): Promise<void> {
    if (!(await this.answer(button, 'do_ignore_gift', 'ignoreGift'))) return;
    toast.success(text('gift_ignored'));
    this.reply(button, { state: 'ignored' });
  }

  async sendBack(_event: Event, button: HTMLElement): Promise<void> {
    const gift = this.gifts.get(button.dataset.id!)!;
    // Goes to the sender of the gift, not to the gift's own id, which serves only to find the row.
    const sent = await act(button, path('do_send_dynamic_gift', gift.sender_id), {
      success: ['txn', trueLike],
      req_id: 'GiftsReceivedView.sendBack',
      suppress_load_fn: true,
      waits: true,
    });
    if (!sent) return;
    const message = plainText(sent.message);
    if (sent.success) toast.success(text('gift_sent'));
    else toast.failure(message || text('unable_to_send_gift'));
    // A sent gift changes the row, and so does a failure after which can_gift no longer holds. If
    // the failure leaves can_gift true, the row keeps its button and the player can try again.
    if (sent.success) this.reply(button, { state: 'sent', message });
    else if (!trueLike(sent.answer.can_gift)) this.reply(button, { state: 'unsent', message });
  }

  async acceptAll(_event: Event, button: HTMLElement): Promise<void> {
    const taken = await act(button, 'do_accept_gift_all', {
      success: ['response.txn', trueLike],
      req_id: 'GiftsReceivedView.acceptAll',
      waits: true,
    });
    if (!taken) return;
    // Badges follow the answer even if the server refused, so this comes before the check for
    // success.
    updateBadges(taken.answer);
    if (!taken.success) {
      toast.outcome(taken, text('error_try_again'));
      return;
    }
    this.showPending(0);
    // The class gift-send-all leads the next tap to sendAll. The words about the accepted gifts
    // stand beside the button, as their rows are removed below.
    draw('gifts_action_content', forAll('gift-send-all', 'send_back_all', 'yellow-button', taken.message));
    byId('gifts_content')?.replaceChildren();
  }

  async sendAll(_event: Event, button: HTMLElement): Promise<void> {
    const reply = await askOnce(button, 'send_all_gifts', {
      req_id: 'GiftsReceivedView.sendAll',
      waits: true,
    });
    if (reply.state !== 'answered') return;
    draw('gifts_action_content', forAll('gift-send-more', 'send_more', 'yellow-button'));
    // The list now shows whom gifts were sent to. A tap on such a row is meant for viewReceiver
    // and needs no entry in the gifts map.
    rows('gifts_content', sentGifts(reply.answer), (gift) => sentGiftRow(gift, text('sent_gift')), {
      empty: nothingSent(),
    });
  }

  sendMore(): void {
    findView('gifts_view').render('share');
  }

  viewReceiver(_event: Event, { dataset }: HTMLElement): void {
    openProfile(dataset.id);
  }

  /** Undefined unless the server took the answer to a waiting gift. */
  private async answer(button: HTMLElement, action: 'do_accept_gift' | 'do_ignore_gift', name: string) {
    // The button must belong to a gift of the last render, since the sender and inventory ids for
    // the path are taken from the stored entry.
    const gift = this.gifts.get(button.dataset.id!)!;
    const done = await act(button, path(action, gift.sender_id, gift.inventory_id), {
      success: ['response.txn', trueLike],
      req_id: `GiftsReceivedView.${name}`,
      suppress_load_fn: true,
      waits: true,
    });
    if (done) updateBadges(done.answer);
    // With 3 pending, a taken gift leaves 2 and the button for all stays; from 1 the count falls
    // to 0 and the button goes. A refusal shows a message and leaves the count alone.
    if (done?.success) this.showPending(this.pending - 1);
    else if (done) toast.outcome(done, text('error_try_again'));
    return done?.success ? done : undefined;
  }

  private row(gift: ReceivedGift, reply?: GiftReply): Markup {
    const game_lang = QorLanguage.getDictionary('gifts');
    return html('received_content_template', { ...giftRow(gift, reply), game_lang });
  }

  /**
   * The stored gift isn't changed; the reply is laid over it for this drawing alone.
   */
  private reply({ dataset }: HTMLElement, reply: GiftReply): void {
    redrawRow(`container_${dataset.id}`, this.row(this.gifts.get(dataset.id!)!, reply));
  }

  /** The tabs have just been drawn, or a gift was taken. */
  markTab(): void {
    setText('gift_pending_badge', badgeText(this.pending));
    toggle('gift_pending_badge', this.pending > 0);
  }

  private showPending(count: number): void {
    this.pending = count;
    this.markTab();
    const button = byId('gifts_action_content')?.querySelector('.gift-accept-all');
    // The button is drawn only where none stands yet, so a mere change of the count doesn't
    // replace it.
    if (count > 0 && !button) {
      draw('gifts_action_content', forAll('gift-accept-all', 'accept_all', 'green-button'));
    } else if (count <= 0) button?.remove();
  }
}
