import type { ChatMessage, ChatNotice } from '../../../app/chat/message';
import { portrait } from '../../../app/chat/sign_on';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { byId, removeById } from '../../../ui/dom';
import { draw, drawLast, html, Markup } from '../../../ui/markup';
import { drawEach } from '../../../ui/rows';
import type { ChatView } from '../chat_view';

/** Whoever has scrolled up so far reads on undisturbed. */
const READING = 100;

export const linesPage = (): Markup =>
  html(
    'chat_lines_template',
    QorLanguage.extend('chat', {
      chat_disabled:
        framework.config('env') === 'dev' && framework.config('framework.disable_chat') === 'true',
    }),
  );

/** Everything that was said, in one go. The extra line belongs to the jobs, and to rooms where nobody spoke. */
export function fillLines(chat: ChatView, messages: ChatMessage[] | null, extra?: ChatMessage | 0): void {
  const said = (messages ?? []).filter(({ flag }) => flag !== 1);
  const all = extra && (said.length === 0 || chat.engine.getRoom() === 'job') ? [...said, extra] : said;
  const lines = drawEach(all, drawerOf(chat)).join('');
  draw('chat_viewport', lines ? new Markup(lines) : html('no_chat_template', QorLanguage.extend('chat')));
  scrollDown(byId('chatWrapper'));
}

/** A new line costs no more than itself. */
export function addLine(chat: ChatView, message: ChatMessage): void {
  const [line] = drawEach([message], drawerOf(chat));
  if (!line) return;
  removeById('no_chat_box');
  drawLast('chat_viewport', new Markup(line));
}

/** The game has something to say instead of the room. */
export function showNotice(chat: ChatView, notice: Partial<ChatNotice>): void {
  const img = framework.plugin('QorImageManager', 'getImagePath', ['system_avatar']);
  draw('chat_viewport', new Markup(drawerOf(chat)({ u_id: 0, name: 'System', img, ...notice })));
}

/** All lines share their texts: a copy for each would take longer than the rest of the drawing. */
function drawerOf({ engine, chat_shop_details }: ChatView): (message: ChatNotice) => string {
  const user = framework.fetchObject('user');
  const me = String(user && user.get('u_id'));
  const { game_lang } = QorLanguage.extend('chat');
  return (message) => {
    if (engine.isMuted(message.u_id)) return '';
    const color = message.chat_color && chat_shop_details[message.chat_color]?.color;
    const variables = {
      ...engine.parseMessage(message),
      img: message.img || portrait(message.u_id, engine.getNetworkName() === 'facebook'),
      team_class: message.raid_team !== undefined && `raid_team_${message.raid_team}`,
      color_class: color && `chat_store_color_${color}`,
      game_lang,
    };
    const own = me === String(message.u_id);
    return String(html(own ? 'user_chat_message_template' : 'chat_message_template', variables));
  };
}

/**
 * Keeps the newest line in sight until the player scrolls up to read: also when pictures and lines find their height
 * late, and when the keyboard takes half of the page.
 */
export function followTalk(area = 'chatWrapper'): void {
  const list = byId(area);
  const lines = list?.firstElementChild;
  if (!list || !lines) return;
  let follows = true;
  list.addEventListener(
    'scroll',
    () => {
      follows = list.scrollHeight - list.scrollTop - list.clientHeight < READING;
    },
    { passive: true },
  );
  const sizes = new ResizeObserver(() => follows && scrollDown(list));
  for (const element of [list, lines]) sizes.observe(element);
}

function scrollDown(list: HTMLElement | null): void {
  if (list) list.scrollTop = list.scrollHeight;
}
