import { framework } from '../../../plugins/framework';
import { QUIETLY } from '../../../ui/action';
import { path } from '../../../ui/path';

/** The chat opens where the player has been last. Nobody is disturbed if that can't be stored. */
export function rememberRoom(room: string): void {
  framework.ask(path('set_chat_room_pref', room), {
    req_id: 'FooterView.launchChat',
    ...QUIETLY,
  });
}
