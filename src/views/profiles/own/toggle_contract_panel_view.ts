import { openProfile } from '../../../app/profiles';
import type { ContractSlot } from '../../../contract/profiles';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { askOnce } from '../../../ui/action';
import { html, plainText } from '../../../ui/markup';
import { BottomPanel } from '../../../ui/panel';
import { path } from '../../../ui/path';
import { toast } from '../../../ui/toast';

interface Options {
  /** Gets all slots as they stand then. */
  updated?(slots: ContractSlot[]): void;
}

/** What can be done with somebody of the top squad. */
export class ToggleContractPanel extends BottomPanel {
  override events: Taps<ToggleContractPanel> = {
    'click #bb_toggle_contract_panel': 'toggleContract',
    'click #bb_view_profile': 'viewProfile',
    'click #bb_close_response_panel': 'close',
  };

  private updated: Options['updated'];

  override postInit(options: Parameters<BottomPanel['postInit']>[0] & Options = {}): void {
    super.postInit(options);
    if (options.updated) this.updated = options.updated;
  }

  override render(uid: string, position: string, disabled: boolean): void {
    const panel = QorLanguage.extend('toggle_contract_panel', { uid, position, disabled });
    this.slideIn(html('toggle_contract_panel_template', panel));
  }

  async toggleContract(_event: Event, button: HTMLElement): Promise<void> {
    const reply = await askOnce(button, path('do_toggle_contract', button.dataset.position!), {
      req_id: 'ToggleContractPanel.toggleContract',
    });
    if (reply.state !== 'answered') return;
    const { data, msg } = reply.answer;
    this.close();
    if (data) this.updated?.(listOf(data));
    else if (msg) toast.failure(plainText(msg));
  }

  viewProfile(_event: Event, button: HTMLElement): void {
    this.close();
    openProfile(button.dataset.uid, { req_id: 'ToggleContractPanel.viewProfile' });
  }
}
