import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { shouldDisableAnimations } from '../../../app/controller/format';
import { QorLanguage } from '../../../plugins/qor_language';
import { byId } from '../../../ui/dom';
import { drawLast, html, type Markup } from '../../../ui/markup';
import { toast } from '../../../ui/toast';
import type { ChatPage, ModeTaps } from '../mode';

/** Why there is nobody to write to. */
type Closed = 'needs_faction' | 'needs_lounge';

/** The field for words to everybody in the room or group. */
export const composer = (closed: Closed | false = false): Markup =>
  html('chat_composer_template', QorLanguage.extend('chat', { closed, hint: hint(closed) }));

const hint = (closed: Closed | false): string => QorLanguage.fetch(`chat.${closed || 'type_here'}`);

export function closeComposer(closed: Closed | false): void {
  const field = byId('messageInput') as HTMLInputElement | null;
  const send = byId('send') as HTMLButtonElement | null;
  if (!field || !send) return;
  field.disabled = Boolean(closed);
  field.placeholder = hint(closed);
  send.disabled = Boolean(closed);
}

function send({ chat }: ChatPage): void {
  const field = byId('messageInput') as HTMLInputElement;
  const text = chat.engine.stripTags(field.value);
  if (!text.trim()) return;
  if (chat.current_room === 'lounge' && chat.lounge_closed) {
    field.value = '';
    return;
  }
  if (!chat.engine.postMessage(text)) {
    toast.failure(QorLanguage.fetch('chat.not_sent'));
    chat.engine.qConnect();
    return;
  }
  logAnalyticsEvent('chat', { room: chat.current_room, action: 'send_message' });
  field.value = '';
  field.focus();
  confirmSent();
}

export function confirmSent(): void {
  if (shouldDisableAnimations()) return;
  drawLast('chat_content', html('message_sent_template', { msg: QorLanguage.fetch('chat.message_sent') }));
  const note = byId('chat_content')?.lastElementChild;
  note?.addEventListener('animationend', () => note.remove());
}

/** The keyboard stays up while the player goes on writing. */
export const keepKeyboard = (): false => false;

export const composerTaps: ModeTaps = {
  'submit #chatFooter': send,
  'mousedown #send': keepKeyboard,
};
