import { framework } from '../../plugins/framework';
import { findObject, standingView } from '../../ui/registered';
import { loadedPlayer } from '../loaded_player';

/** What the controller needs of the chat connection. */
export interface ChatConnection {
  qSetup(framework: object, footer: object): Promise<boolean>;
  disconnect(): void;
  joinRoom(room: string): void;
  joinDefaultRoom(): void;
}

/** The connection, once a home screen has made it. */
const existing = (): ChatConnection | false => framework.fetchObject('chat_engine' as never);

/** Also ends a connection that is only being made: it would sign on as whoever played then. */
export function disconnectChat(): void {
  const chat = existing();
  if (chat) chat.disconnect();
}

export function leaveChat(): void {
  const screen = standingView('chat');
  if (screen) screen.hardClose();
}

/** The first connection of a player: in the room that the home answer names, else in the default one. */
export async function startChat(room?: string): Promise<void> {
  const chat = findObject('chat_engine', 'ChatEngine') as ChatConnection | false;
  if (!chat || !(await connect(chat, 'Connected'))) return;
  if (room) chat.joinRoom(room);
  else chat.joinDefaultRoom();
}

export async function qWakeChat(): Promise<boolean> {
  const chat = loadedPlayer() && existing();
  const connected = chat && (await connect(chat, 'Re-connected'));
  if (connected) chat.joinDefaultRoom();
  return connected;
}

async function connect(chat: ChatConnection, done: string): Promise<boolean> {
  const footer = standingView('footer');
  if (!footer) return false;
  try {
    const connected = await chat.qSetup(framework, footer);
    framework.log(`DrovekMobile :: ${connected ? `Chat ${done}` : 'Unable to connect to chat'}`);
    return connected;
  } catch {
    framework.log('DrovekMobile :: Chat setup failed');
    return false;
  }
}
