import { logAnalyticsEvent } from '../../../app/controller/analytics';
import type { AnswerTo } from '../../../contract';
import type { FormFields } from '../../../framework/types';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { act, type Done } from '../../../ui/action';
import { byId } from '../../../ui/dom';
import { plainText } from '../../../ui/markup';
import { trueLike } from '../../../ui/outcome';
import { toast } from '../../../ui/toast';
import { reportUnreadable } from '../../../ui/unreadable';
import { confirmSent } from '../composer/composer';
import { showChatModal } from '../frame/news';

type Sending = 'send_message' | 'send_supportpm_message';

interface Delivery<Path extends Sending> {
  path: Path;
  req_id: string;
  data: FormFields;
  arrived(answer: Arrived<Path>): void;
  /** Nobody got it: the words are the player's again. */
  returned(): void;
}

type Arrived<Path extends Sending> = Extract<AnswerTo<Path>, { txn: true }>;

let last: Promise<unknown> = Promise.resolve();

/**
 * Messages go out one after another, and arrive whatever the player does meanwhile. Whoever has signed out hears no
 * more of them.
 */
export function deliver<Path extends Sending>({ path, arrived, returned, ...request }: Delivery<Path>): void {
  const session = framework.getSession();
  const isCurrent = () => session === framework.getSession();
  const before = last;
  last = (async () => {
    await before;
    if (!isCurrent()) return;
    const quietly = { ignore_lock: true, suppress_load_fn: true };
    const sent = await act(null, path as Sending, {
      success: ['txn', trueLike],
      ...quietly,
      ...request,
    });
    if (!isCurrent()) return;
    if (sent) logAnalyticsEvent('messages', { action: 'sent' });
    if (sent?.success) {
      arrived(sent.answer as Arrived<Path>);
      confirmSent();
    } else {
      returned();
      // What went wrong on the way has been said.
      if (sent) refuse(sent);
    }
  })().catch((error) => reportUnreadable(path, error));
}

function refuse({ message }: Done<unknown>): void {
  const why = plainText(message) || QorLanguage.fetch('message_view.not_sent');
  if (byId('chat_modal_wrapper')) showChatModal(why);
  else toast.failure(why);
}
