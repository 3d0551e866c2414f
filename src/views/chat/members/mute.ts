import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { toast } from '../../../ui/toast';

/** Has the player hear nothing more of somebody, and says whether that worked. */
export function mute(id: string | undefined): void {
  const chat = framework.fetchObject('chat_engine');
  if (!id) return;
  if (chat && chat.muteUser(id)) toast.success(QorLanguage.fetch('chat.muted'));
  else toast.failure(QorLanguage.fetch('chat.no_connection'));
}
