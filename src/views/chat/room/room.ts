import type { ChatNotice } from '../../../app/chat/message';
import { setAnalyticsScreen } from '../../../app/controller/analytics';
import { newFactionRouter } from '../../../app/factions';
import { playerField } from '../../../app/loaded_player';
import { framework } from '../../../plugins/framework';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { html } from '../../../ui/markup';
import { badgeText } from '../../../ui/numbers';
import { closeComposer, composer, composerTaps } from '../composer/composer';
import { lineTaps } from '../lines/line_taps';
import { addLine, fillLines, followTalk, linesPage, showNotice } from '../lines/lines';
import type { ChatMode, ChatPage } from '../mode';
import { openShop } from '../shop/shop';
import { rememberRoom } from './remember_room';
import { closeRoomList, openRoomList } from './room_list';

const text = (name: TextOf<'chat'>): string => QorLanguage.fetch(`chat.${name}`);

/** Everybody, the own faction, whoever needs a hand, and the lounge. */
export const room: ChatMode<{ room: string }> = {
  title: 'header.chat',
  corner: {
    id: 'chat_settings_button',
    icon: 'icon-cog',
    label: 'chat.muted_players',
    tap: ({ chat }) => chat.show('muted', undefined),
  },
  draw() {
    const badges = framework.fetchObject('badges');
    const message_count = badges && badges.getMessageCount();
    return html(
      'chat_room_template',
      QorLanguage.extend('chat', {
        lines: linesPage(),
        message_count: badgeText(Number(message_count)),
        new_messages: Number(message_count) > 0,
      }),
    );
  },
  footer: ({ chat, data }) =>
    composer(data.room === 'faction' && !chat.engine.testIfHasFaction() && 'needs_faction'),
  addressee: ({ room }) => (room === 'faction' ? `faction:${playerField('faction_id')}` : room),
  drawn(page) {
    const { room } = page.data;
    openRoomList(page);
    followTalk();
    setAnalyticsScreen(`chat_view_${room}`);
    if (room !== 'lounge') rememberRoom(room);
    enter(page);
  },
  left: closeRoomList,

  taps: {
    ...composerTaps,
    ...lineTaps,
    'click #groups': ({ chat }) => chat.show('groups', { of: 'all', page: 1 }),
    'click #shop': ({ chat }) => openShop(chat),
    'click #messages': ({ chat }) => chat.renderMessages(),
    'click #bb_join_faction': joinFaction,
    'click #bb_lounge_opt_in': ({ chat }) => chat.emit('opt_in_lounge'),
    'click #bb_lounge_closure': () => framework.openWebPage(framework.config('lounge_closed_url') || ''),
  },
  hears: {
    // Who isn't let in, or was put out, hears another room, in the strip below the game.
    history({ chat, data }, messages, extra) {
      if (!chat.engine.isIn(data.room)) return;
      closeComposer(false);
      fillLines(chat, messages, extra);
    },
    chat_message: ({ chat, data }, message) => chat.engine.isIn(data.room) && addLine(chat, message),
    no_faction(page) {
      const faction = text('faction');
      const msg = `Join or Create a ${faction} to start chatting with ${faction} members.`;
      closeComposer('needs_faction');
      shut(page, { msg, is_empty_faction: true });
    },
    lounge_opt: (page) => offerLounge(page, true),
    lounge_opt_invalid: (page) => offerLounge(page, false),
    lounge_closed(page) {
      page.chat.lounge_closed = true;
      shut(page, { is_lounge_closed: true, msg_1: text('lounge_closed_1'), msg_2: text('lounge_closed_2') });
    },
  },
};

function joinFaction(): void {
  newFactionRouter().renderFactionList();
}

async function enter(page: ChatPage<{ room: string }>): Promise<void> {
  const { chat, data } = page;
  const { engine } = chat;
  const connected = await engine.qSetup(framework, chat);
  if (!page.open) return;
  engine.updateHandshake();
  // Without a connection this says where to go as soon as there is one.
  if (engine.getRoom() !== data.room) engine.joinRoom(data.room);
  else if (connected && data.room === 'world') engine.emit('world_history');
  else if (connected) engine.emit('get_room_history', data.room);
}

/** The server doesn't let the player in, and the game says why. */
function shut({ chat }: ChatPage, notice: Partial<ChatNotice>): void {
  chat.engine.setFaction(false);
  showNotice(chat, notice);
}

function offerLounge(page: ChatPage, lounge_opt_valid: boolean): void {
  closeComposer('needs_lounge');
  const [msg_1, msg_2, msg_3, msg_4] = ([1, 2, 3, 4] as const).map((line) => text(`lounge_opt_${line}`));
  shut(page, { is_lounge_opt: true, lounge_opt_valid, msg_1, msg_2, msg_3, msg_4 });
}
