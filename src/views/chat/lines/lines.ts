import type { ReceiverEvents } from '../../../app/chat/events';
import type { ChatNotice } from '../../../app/chat/message';
import { portrait } from '../../../app/chat/sign_on';
import { formatTime } from '../../../app/controller/format';
import { playerField } from '../../../app/loaded_player';
import type { ChatMessage } from '../../../contract/chat_server';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorTimer } from '../../../plugins/qor_timer';
import { countdown } from '../../../ui/countdown';
import { byId, removeById } from '../../../ui/dom';
import { draw, drawFirst, drawLast, html, htmlWith, Markup } from '../../../ui/markup';
import { picture } from '../../../ui/picture';
import { drawEach } from '../../../ui/rows';
import type { ChatView } from '../chat_view';

const part = htmlWith('chat');

/** Whoever has scrolled up so far reads on undisturbed. */
const READING = 100;

/** So many lines are drawn at once, and the ones before them when the reader has come this near. */
const A_PAGE = 60;
const NEAR = 1000;

const AGES = 'chat_ages';
/** In seconds. */
const AGES_RENEWED = 10;

export const linesPage = (): Markup =>
  part('chat_lines_template', {
    chat_disabled: framework.config('env') === 'dev' && framework.config('framework.disable_chat') === 'true',
  });

/** What was said, the newest in one go. The extra line belongs to the jobs, and to rooms where nobody spoke. */
export function fillLines(chat: ChatView, ...[messages, extra]: ReceiverEvents['history']): void {
  const said = (messages ?? []).filter(({ flag, u_id }) => flag !== 1 && !chat.engine.isMuted(u_id));
  const all = extra && (said.length === 0 || chat.engine.getRoom() === 'job') ? [...said, extra] : said;
  const lines = drawerOf(chat);
  const newest = drawEach(all.splice(-A_PAGE), lines).join('');
  draw('chat_viewport', newest ? new Markup(newest) : part('no_chat_template'));
  const list = byId('chatWrapper');
  if (!list) return;
  countdown({ id: AGES, element: 'chat_viewport', seconds: 1e9, tick: renewAges });
  scrollDown(list);
  list.onscroll = () => {
    while (all.length > 0 && list.scrollTop < NEAR) drawAbove(list, drawEach(all.splice(-A_PAGE), lines));
  };
}

/** What was said a moment ago grows old while the room stays open. */
function renewAges(seconds: number): void {
  const lines = byId('chat_viewport');
  if (!lines) QorTimer.deleteTimer(AGES);
  if (!lines || seconds % AGES_RENEWED > 0) return;
  for (const age of lines.querySelectorAll<HTMLElement>('[data-at]:not([data-at=""])')) {
    const text = formatTime(age.dataset.at!);
    if (age.textContent !== text) age.textContent = text;
  }
}

/** What the reader looks at stays under the finger. */
function drawAbove(list: HTMLElement, lines: string[]): void {
  const height = list.scrollHeight;
  drawFirst('chat_viewport', new Markup(lines.join('')));
  list.scrollTop += list.scrollHeight - height;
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
  const img = picture('system_avatar');
  draw('chat_viewport', new Markup(drawerOf(chat)({ u_id: 0, name: 'System', img, ...notice })));
  const list = byId('chatWrapper');
  if (list) list.onscroll = null;
}

/** The style of a name in the colour that its player wears. */
function colorClass({ chat_shop_details }: ChatView, id?: string | number): string | undefined {
  const color = chat_shop_details?.[id ?? '']?.color;
  return color ? `chat_store_color_${color}` : undefined;
}

/** For lines that stand there since before the colours were known. */
export function colorNames(chat: ChatView): void {
  for (const name of byId('chat_viewport')?.querySelectorAll<HTMLElement>('[data-color]') ?? []) {
    const color = colorClass(chat, name.dataset.color);
    if (color) name.classList.add(color);
  }
}

/** All lines share their texts: a copy for each would take longer than the rest of the drawing. */
function drawerOf(chat: ChatView): (message: ChatNotice) => string {
  const { engine } = chat;
  const me = String(playerField('u_id'));
  const { game_lang } = QorLanguage.extend('chat');
  return (message) => {
    if (engine.isMuted(message.u_id)) return '';
    const variables = {
      ...engine.parseMessage(message),
      img: message.img || portrait(message.u_id, engine.getNetworkName() === 'facebook'),
      team_class: message.raid_team !== undefined && `raid_team_${message.raid_team}`,
      color_class: colorClass(chat, message.chat_color),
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
  let before = 0;
  list.addEventListener(
    'scroll',
    () => {
      const { scrollTop } = list;
      // Lines that came since the last step down lead nobody away from the end: only the reader goes up.
      if (list.scrollHeight - scrollTop - list.clientHeight < READING) follows = true;
      else if (scrollTop < before) follows = false;
      before = scrollTop;
    },
    { passive: true },
  );
  const sizes = new ResizeObserver(() => follows && scrollDown(list));
  for (const element of [list, lines]) sizes.observe(element);
}

function scrollDown(list: HTMLElement): void {
  list.scrollTop = list.scrollHeight;
}
