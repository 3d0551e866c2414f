import { framework } from '../plugins/framework';
import { QorLanguage } from '../plugins/qor_language';
import { getGameShareUrl } from './controller/links';

/**
 * Hands a link into the game to the phone's share sheet. The name picks its texts, `game_share.<name>_subject` and
 * `game_share.<name>_message`, and what the link counts as.
 */
export function shareLink(name: string, path: string, about = ''): void {
  const text = (part: string) =>
    `${QorLanguage.fetch(`game_share.${name}_${part}`)}${about && ` - ${about}`}`;
  const url = getGameShareUrl(path, { t_2: `share_${name}` });
  framework.plugin('QorShare', 'share', [{ url, subject: text('subject'), message: text('message') }]);
}
