import type { Server as HttpServer } from 'node:http';
import { type Namespace, Server, type Socket } from 'socket.io';
import type { ChatNews, ChatOrders } from '../../src/contract/chat_server';
import { hear } from '../hear';
import { own } from '../own';
import type { Player } from '../world/player';
import type { World } from '../world/world';
import { comeToHelp, keepCompany } from './company';
import { groupEvents } from './group_events';
import { roomEvents, written } from './room_events';
import { factionRoom, Rooms } from './rooms';

export interface Chat {
  /** The server of all lines: others open endpoints of their own there. */
  io: Server;
  /** Breaks every connection. For so many milliseconds none can be made. */
  drop(absence?: number): void;
  close(): Promise<void>;
}

/** What a player's connection answers to, by name. */
export type Events = { [Name in keyof ChatOrders]?: (...values: unknown[]) => void };

export type ChatSocket = Socket<ChatOrders, ChatNews>;

/** One player's connection, as the handlers of its events see it. */
export interface Guest {
  player: Player;
  socket: ChatSocket;
  /** Where the player's words go. */
  address: string;
  moveTo(address: string): void;
}

/** The chat server: rooms and groups in which everybody who plays on this sandbox can talk. */
export function openChat(server: HttpServer, world: World, company = false): Chat {
  let closedUntil = 0;
  // The game's client speaks the protocol of Socket.IO 2.
  const io = new Server(server, {
    allowEIO3: true,
    serveClient: false,
    allowRequest: (_request, decide) => decide(null, Date.now() >= closedUntil),
  });
  const lines: Namespace<ChatOrders, ChatNews> = io.of('/');
  const rooms = new Rooms(lines, world);
  const partCompany = company ? keepCompany(rooms, world) : () => {};
  world.onCall = (player, game) => {
    const path = `minigame/help_friend/${game.id}/${player.id}/${world.now()}`;
    rooms.say('job', player, written({ name: 'Challenge Help', path }));
    if (company) comeToHelp(world, player, game);
  };

  world.onParting = (player, faction) => {
    for (const socket of rooms.evict(player, factionRoom(faction))) socket.emit('failed_faction');
  };

  lines.on('connection', (socket) => {
    let events: Events = {
      authenticate(handshake) {
        const player = world.players.find((one) => one.handshake === handshake);
        if (player) events = welcome(socket, player);
        else socket.emit('auth_failure');
      },
    };
    hear(socket, (message, ...values) => own(events, message)?.(...values));
  });
  world.accounts.onNewPassword = (player) => lines.in(rooms.mailboxOf(player)).disconnectSockets(true);

  return {
    io,
    drop(absence = 0) {
      closedUntil = Date.now() + absence;
      io.disconnectSockets(true);
    },
    close() {
      partCompany();
      return io.close();
    },
  };

  /** Gives what the player's connection answers to from now on. */
  function welcome(socket: ChatSocket, player: Player): Events {
    const guest: Guest = {
      player,
      socket,
      address: '',
      moveTo(address) {
        socket.leave(guest.address);
        guest.address = address;
        socket.join(address);
      },
    };
    socket.join(rooms.mailboxOf(player));
    socket.emit('mute_user_list', [...player.muted]);
    socket.emit('auth_success', { lounge: true });
    return { ...roomEvents(guest, rooms, world), ...groupEvents(guest, rooms, world) };
  }
}
