import { framework } from '../../plugins/framework';
import { byId } from '../../ui/dom';
import { standingView } from '../../ui/registered';
import type { ChatEngine } from '../chat/engine';
import { loadedPlayer } from '../loaded_player';

/** The connection, once a home screen has made it. */
const existing = () => framework.fetchObject('chat_engine');

/** Also ends a connection that is only being made: it would sign on as whoever played then. */
export function disconnectChat(): void {
  const chat = existing();
  if (chat) chat.disconnect();
}

export function leaveChat(): void {
  const screen = standingView('chat');
  if (screen) screen.close();
}

/** The first connection of a player: in the room that the home answer names, else in the default one. */
export async function startChat(room?: string): Promise<void> {
  const chat = framework.fetchObject('chat_engine', 'ChatEngine');
  if (chat) await connect(chat, 'Connected', room);
}

export async function qWakeChat(): Promise<boolean> {
  const chat = loadedPlayer() && existing();
  return chat && connect(chat, 'Re-connected');
}

/** The chat server must know the player, and their faction, by the newest credential. */
export async function renewHandshake(): Promise<void> {
  const chat = framework.fetchObject('chat_engine', 'ChatEngine');
  if (chat && (await chat.qSetup(framework))) chat.updateHandshake();
}

async function connect(chat: ChatEngine, done: string, room = chat.default_room): Promise<boolean> {
  const footer = standingView('footer');
  if (!footer) return false;
  const connected = await chat.qSetup(framework, footer);
  framework.log(`DrovekMobile :: ${connected ? `Chat ${done}` : 'Unable to connect to chat'}`);
  // Whoever has opened the chat meanwhile is in the room that they see. A late connection leads there too.
  if (loadedPlayer() && !byId('chat_modal_wrapper')) chat.joinRoom(room);
  return connected;
}
