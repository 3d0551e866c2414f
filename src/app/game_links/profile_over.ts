import { framework } from '../../plugins/framework';
import { removeById } from '../../ui/dom';
import { draw, drawFirst, Markup } from '../../ui/markup';
import { path } from '../../ui/path';
import { findView } from '../../ui/registered';
import { setModalContext } from '../controller/contexts';

const LAYER = new Markup('<div id="chat_profile_wrapper" class="whole-page z-2000"></div>');

/** A player's profile over the chat, which waits below. The game itself has none. */
export async function showProfileOver(id: string): Promise<void> {
  if (!id || id === '0') return;
  const reply = await framework.ask(path('view_profile', id), { req_id: 'ChatView.viewProfile' });
  const profile = reply.state === 'answered' && findView('profile_modal');
  if (!profile) return;
  removeById('chat_profile_wrapper');
  drawFirst('mobile_wrapper', LAYER);
  draw('chat_profile_wrapper', profile.renderInjectable(reply.answer, 'chat'));
  profile.setElement('#profile_modal_content');
  setModalContext('profile_modal_view');
}
