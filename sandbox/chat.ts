/*
 * Runs a Socket.IO chat on an HTTP server and keeps its recent messages in memory. A connection
 * first has to authenticate with a player's handshake; then welcome binds the handlers for that
 * socket. Room names sent by the client pass through addressOf, which turns them into addresses or
 * refuses them. The message lists are shared by all connections, while the current room and the
 * picture belong to one.
 */
import type { Server as HttpServer } from 'node:http';
import { Server, type Socket } from 'socket.io';
import type { Player } from './world/player';
import type { World } from './world/world';

interface ChatMessage {
  u_id: number;
  name: string;
  img?: string;
  /** Seconds since the epoch. */
  ts: number;
  msg: string;
  chat_color: number;
  mobile: boolean;
}

/** The chat's own level gate. */
const LOUNGE_LEVEL = 300;
const LONGEST = 500;
const REMEMBERED = 50;

const SMALL_TALK: [room: string, speaker: number, words: string][] = [
  ['world', 0, 'Anyone else hear the sirens by the docks?'],
  ['world', 4, 'Skarrow at the east fence. Two squads are on it.'],
  ['world', 9, 'Trading a Flare Gun for company on a night shift'],
  ['job', 2, 'Need one more hand on Hold the Crane Bridge'],
  ['job', 7, 'Helped! Good luck out there'],
  ['faction:88', 1, '32 outbreaks left on our quest, Wardens!'],
];

/** The chat server: rooms in which everybody who plays on this sandbox can talk. */
export function openChat(server: HttpServer, world: World): Server {
  // The game's client speaks the protocol of Socket.IO 2.
  const io = new Server(server, { allowEIO3: true, serveClient: false });
  // Keyed by address, such as 'faction:88'. The helper below adds an empty list on the first
  // request for a key, so callers need no check for a missing room.
  const rooms = new Map<string, ChatMessage[]>();
  const room = (name: string) => rooms.get(name) ?? rooms.set(name, []).get(name)!;

  SMALL_TALK.forEach(([name, speaker, words], index) => {
    // The lines lie two minutes apart: index 0 is 900 seconds old, index 5 is 900 - 600 = 300
    // seconds old. A speaker index beyond the world's players would throw in write.
    room(name).push(write(world.players[speaker]!, words, world.now() - 900 + index * 120));
  });

  io.on('connection', (socket) => {
    // Listens once, so a connection gets a single attempt and has to be made anew after a failure.
    // The picture is the fifth value after the handshake.
    socket.once('authenticate', (handshake: unknown, ...about: unknown[]) => {
      const player = world.players.find((one) => one.handshake === handshake);
      if (!player) socket.emit('auth_failure');
      else welcome(socket, player, about[4]);
    });
  });
  return io;

  function welcome(socket: Socket, player: Player, picture: unknown): void {
    const img = typeof picture === 'string' ? picture : undefined;
    let current = '';

    socket.on('join_room', enter);
    socket.on('world_history', () => enter('world'));
    socket.on('get_room_history', enter);
    // Without a name the words go to the room last entered. Before the first one addressOf finds
    // no address, and they are dropped.
    socket.on('chat', (words: unknown, name: unknown = current) => {
      const address = addressOf(name, player);
      if (!address || typeof words !== 'string' || !words.trim()) return;
      const message = { ...write(player, words.slice(0, LONGEST), world.now()), img };
      // Stores a new list of the latest messages: the 51st pushes out the first.
      rooms.set(address, [...room(address), message].slice(-REMEMBERED));
      io.to(address).emit('chat', message);
    });
    socket.on('chat_handshake', () => socket.emit('handshake_callback', Boolean(player.faction)));
    socket.on('mute_user', (id: unknown) => {
      player.muted.add(String(id));
      sendMuted();
    });
    socket.on('unmute_user', (id: unknown) => {
      player.muted.delete(String(id));
      sendMuted();
    });
    socket.on('opt_in_lounge', () => {
      // At level 299 the flag stays false, so enter finds no address and sends the player's level
      // with the gate of 300. At 300 the player gets in.
      player.inLounge = player.level >= LOUNGE_LEVEL;
      enter('lounge');
    });
    socket.on('opt_out_lounge', () => {
      player.inLounge = false;
      enter('world');
    });

    sendMuted();
    socket.emit('auth_success', { lounge: true });

    function enter(name: unknown): void {
      const address = addressOf(name, player);
      if (!address) {
        if (name === 'faction') socket.emit('failed_faction');
        if (name === 'lounge') socket.emit('display_lounge_opt', player.level, LOUNGE_LEVEL);
        return;
      }
      socket.leave(addressOf(current, player) ?? '');
      current = String(name);
      socket.join(address);
      socket.emit('history', room(address), 0);
    }

    function sendMuted(): void {
      socket.emit('mute_user_list', [...player.muted]);
    }
  }
}

/** The room that a name means for a player, if they may be there. */
function addressOf(name: unknown, { faction, inLounge }: Player): string | undefined {
  // The name comes from the client and may be of any type, so it has to match exactly. A ready
  // address such as 'faction:88' is refused, which keeps players to their own faction's room.
  if (name === 'world' || name === 'job') return name;
  if (name === 'faction') return faction && `faction:${faction.id}`;
  return name === 'lounge' && inLounge ? name : undefined;
}

const write = ({ id, name }: Player, msg: string, ts: number): ChatMessage => ({
  u_id: id,
  name,
  ts,
  msg,
  chat_color: 1,
  mobile: true,
});
