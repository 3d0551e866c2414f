import { framework } from '../../plugins/framework';
import { findObject } from '../../ui/registered';

/** What the controller needs of the chat connection. */
export interface ChatConnection {
  qSetup(framework: object, footer: object): Promise<boolean>;
  isConnected(): boolean;
  disconnect(): void;
  joinRoom(room: string): void;
  joinDefaultRoom(): void;
}

/** The connection, once a home screen has made it. */
const existing = (): ChatConnection | false => framework.fetchObject('chat_engine' as never);

export function disconnectChat(): void {
  const chat = existing();
  if (chat && chat.isConnected()) chat.disconnect();
}

export function sleepChat(): void {
  const screen = framework.fetchView('chat' as never) as { hardClose?(): void } | false;
  if (screen) screen.hardClose?.();
  const chat = existing();
  if (chat) chat.disconnect();
}

/** The first connection of a player: in the room that the home answer names, else in the default one. */
export async function startChat(room?: string): Promise<void> {
  const chat = findObject('chat_engine', 'ChatEngine') as ChatConnection | false;
  if (!chat || !(await connect(chat, 'Connected'))) return;
  if (room) chat.joinRoom(room);
  else chat.joinDefaultRoom();
}

export async function qWakeChat(): Promise<boolean> {
  const chat = existing();
  const connected = chat && (await connect(chat, 'Re-connected'));
  if (connected) chat.joinDefaultRoom();
  return connected;
}

async function connect(chat: ChatConnection, done: string): Promise<boolean> {
  const footer = framework.fetchView('footer');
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
