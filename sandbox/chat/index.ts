import type { Server as HttpServer } from 'node:http';
import { type Namespace, Server, type Socket } from 'socket.io';
import type { ChatMessage, ChatNews, ChatOrders } from '../../src/contract/chat_server';
import { CONTENT, OUTSIDE } from '../localise';
import { linkIn } from '../world/letter_links';
import type { Player } from '../world/player';
import type { World } from '../world/world';
import { comeToHelp, keepCompany } from './company';
import { groupEvents } from './groups';
import { addressOf, Rooms } from './rooms';

/** The chat's own level gate. */
const LOUNGE_LEVEL = 300;

export interface Chat {
  /** The server of all lines: others open endpoints of their own there. */
  io: Server;
  /** Breaks every connection. For so many milliseconds none can be made. */
  drop(absence?: number): void;
  close(): Promise<void>;
}

/** A way into the game, as players' words carry it. */
const written = (link: object): string => `link${JSON.stringify(link)}$`;

/** What a player's connection answers to, by name. Anybody can send anything. */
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

  lines.on('connection', (socket) => {
    socket.once('authenticate', (handshake: unknown) => {
      const player = world.players.find((one) => one.handshake === handshake);
      if (player) welcome(socket, player);
      else socket.emit('auth_failure');
    });
  });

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

  /** Whoever writes a group's code or the address of a place in the game hands out a way there. */
  function linked(words: string): string {
    const group = world.groups.withCode(words.trim());
    if (group) return written({ name: group.name, path: 'group', gc_code: group.code });
    const { parsed, stripped } = linkIn(world, words);
    return parsed && stripped && !words.includes('link{') ? written(parsed) : words;
  }

  function welcome(socket: ChatSocket, player: Player): void {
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
    const events = { ...roomEvents(guest), ...groupEvents(guest, rooms, world) };
    for (const [name, handle] of Object.entries(events)) socket.on(name as keyof ChatOrders, handle);
    socket.emit('mute_user_list', [...player.muted]);
    socket.emit('auth_success', { lounge: true });
  }

  /** Only the game itself can link to the web. */
  function welcomeToJobs({ handshake }: ChatSocket): ChatMessage {
    const rules = `http://${handshake.headers.host}${OUTSIDE}chat_guidelines`;
    return {
      u_id: 0,
      name: 'System',
      img: `${CONTENT}morvaine/tessaro_faction_avatar.png`,
      ts: world.now(),
      msg: `Ask for a hand here, and lend one. <a data-url="${rules}">How we talk</a>`,
    };
  }

  function roomEvents(guest: Guest): Events {
    const { player, socket } = guest;
    const enter = (name: unknown): void => {
      const address = addressOf(name, player);
      if (address) {
        guest.moveTo(address);
        socket.emit('history', rooms.history(address), name === 'job' ? welcomeToJobs(socket) : 0);
      } else if (name === 'faction') socket.emit('failed_faction');
      else if (name === 'lounge') socket.emit('display_lounge_opt', player.level, LOUNGE_LEVEL);
    };
    const mute = (change: 'add' | 'delete') => (id: unknown) => {
      player.muted[change](String(id));
      socket.emit('mute_user_list', [...player.muted]);
    };
    return {
      join_room: enter,
      get_room_history: enter,
      world_history: () => enter('world'),
      chat(words, name) {
        // A group may have put the player out.
        const here = socket.rooms.has(guest.address) && guest.address;
        const address = name ? addressOf(name, player) : here;
        if (address && typeof words === 'string' && words.trim()) rooms.say(address, player, linked(words));
      },
      chat_handshake() {
        // Whoever has left a faction hears no more of its talk.
        const lost = guest.address.startsWith('faction:') && addressOf('faction', player) !== guest.address;
        if (lost) enter('faction');
        socket.emit('handshake_callback', Boolean(player.faction));
      },
      mute_user: mute('add'),
      unmute_user: mute('delete'),
      opt_in_lounge() {
        player.inLounge = player.level >= LOUNGE_LEVEL;
        enter('lounge');
      },
      opt_out_lounge() {
        player.inLounge = false;
        enter('world');
      },
    };
  }
}
