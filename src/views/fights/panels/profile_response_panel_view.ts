import type { Count } from '../../../contract/values';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { act } from '../../../ui/action';
import { clean, html, plainText } from '../../../ui/markup';
import { notRefused, type Outcome } from '../../../ui/outcome';
import { BottomPanel } from '../../../ui/panel';
import { path } from '../../../ui/path';

/** Whom the panels act on. */
export interface PanelTarget {
  target?: { u_id: Count };
}

type Kind = 'punch' | 'bounty_confirm';

/** How a punch went. It may lead on to the hitlist. */
export class ProfileResponsePanelView extends BottomPanel {
  override events: Taps<ProfileResponsePanelView> = {
    'click #bb_close_response_panel': 'close',
    'click #bb_bounty_confirm': 'confirmBountyPlayer',
  };

  private target?: PanelTarget['target'];

  override postInit(options: Parameters<BottomPanel['postInit']>[0] & PanelTarget = {}): void {
    super.postInit(options);
    if (options.target) this.target = options.target;
  }

  /** An answer that says nothing of it leaves nothing to show. */
  response(kind: Kind, { success, message, record }: Outcome): void {
    if (!record) {
      this.close();
      return;
    }
    const panel = {
      msg: success ? clean(message) : undefined,
      refusal: success ? undefined : plainText(message),
      cost: record.cost,
      // The deed itself offers nothing more.
      confirm: success && record.action && kind === 'punch',
      success,
    };
    this.slideIn(html('profile_response_panel_template', QorLanguage.extend('defense_panel', panel)));
  }

  async confirmBountyPlayer(_event: Event, button: HTMLElement): Promise<void> {
    const placed = await act(button, path('do_add_to_hitlist_target', this.target!.u_id, 1), {
      req_id: 'ProfileResponsePanelView.confirmBountyPlayer',
      success: ['response.txn', notRefused],
    });
    if (placed) this.response('bounty_confirm', placed);
  }
}
