import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { html } from '../../../ui/markup';
import { BottomPanel } from '../../../ui/panel';
import { mute } from './mute';

/** What a player can do about a line of the chat. */
export class ChatPanelView extends BottomPanel {
  override events: Taps<ChatPanelView> = {
    'click #bb_mute_chat': 'mute',
    'click .bb_close_panel': 'close',
  };
  /** Who wrote it. */
  fu_id = '';
  private name = '';

  override postInit(
    options: Parameters<BottomPanel['postInit']>[0] & { fu_id?: string; name?: string } = {},
  ): void {
    super.postInit(options);
    this.fu_id = options.fu_id ?? this.fu_id;
    this.name = options.name ?? this.name;
  }

  override render(): void {
    this.slideIn(html('chat_panel_template', QorLanguage.extend('chat', { name: this.name })));
  }

  mute(): void {
    this.close();
    mute(this.fu_id);
  }
}
