import { setInlineContext } from '../../app/controller/contexts';
import type { Count } from '../../contract/values';
import { QorLanguage } from '../../plugins/qor_language';
import { QorView, type Taps } from '../../plugins/qor_view';
import { byId } from '../../ui/dom';
import { html } from '../../ui/markup';
import { scrollPageUp, showPage } from '../../ui/page';
import { putPageAt } from '../../ui/place';
import { findView } from '../../ui/registered';
import { markTab } from '../../ui/tabs';
import { isTab, type TabName, tabs } from './tabs';

/** The frame of the gifts: three tabs, each a view of its own over the same area. */
export class GiftsView extends QorView {
  override events: Taps<GiftsView> = { 'click .gifts-tab': 'openTab' };

  /** What a gift to many came to. The tab it leads to says so once. */
  private from_send_msg = '';

  override postInit({ sent_success_msg = '' }: { sent_success_msg?: string } = {}): void {
    if (sent_success_msg) this.from_send_msg = sent_success_msg;
  }

  override render(tab?: string): Promise<void> {
    return this.show(isTab(tab) ? tab : 'received');
  }

  openTab(_event: Event, { dataset }: HTMLElement): Promise<void> {
    return this.render(dataset.tab);
  }

  /** The gifts for one player alone: from their profile, an alert, or the feed. */
  renderSingleTarget({ u_id }: { u_id: Count }): Promise<void> {
    return findView('gifts_share_view').reRenderShare({ single_share_modal: true, u_id: Number(u_id) });
  }

  /** The screen before stays until there is something to show. */
  private async show(name: TabName): Promise<void> {
    const { view, load, options } = tabs[name];
    const reply = await this.framework.ask(load, { ...options, waits: true });
    if (reply.state !== 'answered') return;
    setInlineContext(view);
    if (!byId('gifts_subview_content')) this.drawFrame();
    markTab(this.el.querySelector(`.gifts-tab[data-tab="${name}"]`));
    scrollPageUp();
    const from_send_msg = name === 'share' ? this.from_send_msg : '';
    if (from_send_msg) {
      this.from_send_msg = '';
      // It stands at the top, wherever the gift was found.
      putPageAt();
    }
    const answer = { ...reply.answer, from_send_msg };
    findView(view).render(answer as never);
    this.framework.notify('main_display_changed', 'app');
  }

  private drawFrame(): void {
    showPage(this, QorLanguage.fetch('gifts.title'), html('new_gift_template', QorLanguage.extend('gifts')));
    findView('gifts_received_view').markTab();
  }
}
