import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { QorLanguage } from '../../../plugins/qor_language';
import { byId } from '../../../ui/dom';
import { html, type Markup } from '../../../ui/markup';
import { keepKeyboard } from '../composer/composer';
import type { ChatPage, ModeTaps } from '../mode';

/** The field for words to one person. */
export const replyField = (): Markup => html('message_reply_template', QorLanguage.extend('message_view'));

/** What was written, out of its field. Empty when there is nothing to send. */
function takeWords(): string {
  const field = byId('bb_message_contents') as HTMLInputElement;
  const words = field.value;
  logAnalyticsEvent('messages', { action: 'send_squad_message' });
  if (!words.trim()) return '';
  field.value = '';
  field.focus();
  return words;
}

export const replyTaps = <Data>(send: (page: ChatPage<Data>, words: string) => void): ModeTaps<Data> => ({
  'submit #chatFooter'(page) {
    const words = takeWords();
    if (words) send(page, words);
  },
  'mousedown #bb_send_message': keepKeyboard,
});
