import { formatTime } from '../../../app/controller/format';
import type { SupportConversation } from '../../../contract/chat';
import { QorLanguage } from '../../../plugins/qor_language';
import { cleanStaffText } from '../../../ui/markup';

export const stateText = (state: SupportConversation['state']): string =>
  QorLanguage.fetch(`message_view.support_pm_state_${state}`);

/** One message of a conversation: on the list its last one stands for all of it. */
export function supportLetter(
  { _id, state, messages, admin_id, alias }: SupportConversation,
  { me, staff, at }: { me: unknown; staff: string; at?: number },
) {
  const listed = at === undefined;
  const { user, ts, msg, src } = messages.at(at ?? -1)!;
  const own = String(user) === String(me);
  const by_staff = String(user) === String(admin_id);
  return {
    conv_id: _id,
    listed,
    own_msg: own && !listed,
    can_reply: !own,
    name: by_staff ? staff : alias,
    picture: src,
    ts: formatTime(ts),
    msg: by_staff ? cleanStaffText(msg) : msg,
    state_text: listed && state > 0 && stateText(state),
  };
}
