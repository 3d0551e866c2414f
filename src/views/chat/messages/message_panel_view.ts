import type { LetterKind } from '../../../contract/chat';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { act } from '../../../ui/action';
import { html } from '../../../ui/markup';
import { notRefused } from '../../../ui/outcome';
import { BottomPanel } from '../../../ui/panel';
import { path } from '../../../ui/path';
import { removeRow } from '../../../ui/rows';
import { toast } from '../../../ui/toast';
import { dropWaiting } from './kept';

interface Options {
  /** The other player. */
  fu_id: string;
  ts: string;
  msg_type: LetterKind;
  /** A public message that is kept on this device alone. */
  is_local: boolean;
  /** Where it stands. */
  row: Element | null;
}

/** What a player can do about a message. */
export class MessagePanelView extends BottomPanel {
  override events: Taps<MessagePanelView> = {
    'click #bb_delete_message': 'deleteMessage',
    'click #bb_delete_message_local': 'forgetMessage',
    'click #bb_mute_player': 'mutePlayer',
    'click .bb_close_panel': 'close',
  };
  private message!: Options;

  override postInit(options: Parameters<BottomPanel['postInit']>[0] & Partial<Options> = {}): void {
    super.postInit(options);
    if (options.fu_id) this.message = options as Options;
  }

  override render(): void {
    const { msg_type, is_local } = this.message;
    const is_public = msg_type === 'public';
    this.slideIn(html('message_panel_template', QorLanguage.extend('message_view', { is_public, is_local })));
  }

  async deleteMessage(_event: Event, button: HTMLElement): Promise<void> {
    const { message } = this;
    const { fu_id, ts, msg_type } = message;
    const deleted = await act(button, path('delete_message', fu_id, ts, msg_type), {
      req_id: 'MessagePanelView.deleteMessage',
      success: ['txn', notRefused],
      waits: true,
    });
    if (deleted?.success) this.forget(message);
    else if (deleted) toast.outcome(deleted, QorLanguage.fetch('message_view.not_deleted'));
  }

  forgetMessage(): void {
    this.forget(this.message);
  }

  async mutePlayer(_event: Event, button: HTMLElement): Promise<void> {
    const muted = await act(button, path('block_user_message', this.message.fu_id), {
      req_id: 'MessagePanelView.mutePlayer',
      success: ['txn', notRefused],
      waits: true,
    });
    if (!muted) return;
    toast.outcome(muted, QorLanguage.fetch(muted.success ? 'chat.muted' : 'message_view.not_muted'));
    this.close();
  }

  /** Deleting what a stranger wrote ends the wait for their answer, too. */
  private forget({ fu_id, msg_type, row }: Options): void {
    if (msg_type === 'public') dropWaiting(fu_id);
    removeRow(row);
    this.close();
  }
}
