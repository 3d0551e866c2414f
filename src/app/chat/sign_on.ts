import type { ChatOrders } from '../../contract/chat_server';
import { framework } from '../../plugins/framework';
import type { User } from '../models/user';

/** The picture of someone who came by the social network. */
export const squarePicture = (id: unknown): string => `https://graph.facebook.com/${id}/picture?type=square`;

/** The picture of somebody of whom no more than the id is known. */
export const portrait = (id: unknown, onFacebook = framework.getNetwork() === 'fb'): string =>
  onFacebook
    ? squarePicture(id)
    : `${framework.config('account_picture_url')}u/${id}/pic?xx_id=tp_id&size=square`;

interface SignOn {
  networkName: 'facebook' | 'tessaroplay' | false;
  values: Parameters<ChatOrders['authenticate']> | [];
}

/** Who signs on, and the twelve values that the chat server wants to know. */
export function signOn(user: User | false): SignOn {
  if (!user) {
    framework.log('ChatEngine :: User is false');
    return { networkName: false, values: [] };
  }
  const id = user.get('u_id');
  const facebook = framework.getNetwork() === 'fb';
  const networkName = facebook ? 'facebook' : 'tessaroplay';
  return {
    networkName,
    values: [
      user.get('encoded_handshake'),
      id,
      user.get('name') ?? false,
      user.get('install'),
      user.get('invite_code'),
      facebook ? squarePicture(id) : user.get('src'),
      user.get('lvl'),
      facebook ? 0 : 1,
      false,
      3,
      networkName,
      true,
    ],
  };
}
