import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { html } from '../../../ui/markup';
import { BottomPanel } from '../../../ui/panel';

interface Options {
  name?: string;
  confirmed?(button: HTMLElement): Promise<void>;
}

/** Asks once more before somebody leaves the squad. */
export class ProfileDropConfirmationPanelView extends BottomPanel {
  override events: Taps<ProfileDropConfirmationPanelView> = {
    'click #bb_drop_ally': 'dropAlly',
    'click #bb_close_response_panel': 'close',
  };

  private options: Options = {};

  override postInit(options: Parameters<BottomPanel['postInit']>[0] & Options = {}): void {
    super.postInit(options);
    this.options = options;
  }

  override render(): void {
    const panel = QorLanguage.extend('defense_panel', { user_name: this.options.name });
    this.slideIn(html('profile_confirm_panel_template', panel));
  }

  async dropAlly(_event: Event, button: HTMLElement): Promise<void> {
    await this.options.confirmed?.(button);
    this.close();
  }
}
