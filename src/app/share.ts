import { framework } from '../plugins/framework';
import { QorLanguage } from '../plugins/qor_language';
import { logAnalyticsEvent } from './controller/analytics';
import { getGameShareUrl, getReferralUrl } from './controller/links';

/** What can be shared: `game_share.<name>_subject` and `game_share.<name>_message` are its texts. */
type Shared = 'battle' | 'boss' | 'faction' | 'minigame' | 'profile' | 'quest' | 'raid' | 'recruit';

/** Hands a link into the game to the phone's share sheet. */
export function shareLink(name: Shared, path: string, about = ''): void {
  const text = (part: 'subject' | 'message') =>
    `${QorLanguage.fetch(`game_share.${name}_${part}`)}${about && ` - ${about}`}`;
  const url = getGameShareUrl(path, { t_2: `share_${name}` });
  framework.plugin('QorShare', 'share', [{ url, subject: text('subject'), message: text('message') }]);
}

/** Hands the link that brings new players to the phone's share sheet. The place is where the player has done so. */
export function inviteFriends(location: string): void {
  logAnalyticsEvent('invite_friends_share', { location });
  framework.plugin('QorShare', 'share', [
    {
      url: getReferralUrl(),
      subject: QorLanguage.fetch('invite.email_subject'),
      message: QorLanguage.fetch('invite.email_body'),
    },
  ]);
}

/** Says something in a room of the chat, wherever the player is. Tells whether it went out. */
export async function postInChat(text: string, room: string): Promise<boolean> {
  const chat = framework.fetchObject('chat_engine', 'ChatEngine');
  return chat && Boolean(text) && (await chat.qSetup(framework)) && chat.postDirect(text, room);
}
