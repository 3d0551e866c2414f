import type { ChatMessage } from '../../src/contract/chat_server';
import { CONTENT, OUTSIDE } from '../localise';
import { linkIn } from '../world/letter_links';
import type { World } from '../world/world';
import type { ChatSocket, Events, Guest } from '.';
import { addressOf, type Rooms } from './rooms';

/** The chat's own level gate. */
const LOUNGE_LEVEL = 300;

/** A way into the game, as players' words carry it. */
export const written = (link: object): string => `link${JSON.stringify(link)}$`;

/** Whoever writes a group's code or the address of a place in the game hands out a way there. */
function linked(words: string, world: World): string {
  const group = world.groups.withCode(words.trim());
  if (group) return written({ name: group.name, path: 'group', gc_code: group.code });
  const { parsed, stripped } = linkIn(world, words);
  return parsed && stripped && !words.includes('link{') ? written(parsed) : words;
}

/** Only the game itself can link to the web. */
function welcomeToJobs({ handshake }: ChatSocket, now: number): ChatMessage {
  const rules = `http://${handshake.headers.host}${OUTSIDE}chat_guidelines`;
  return {
    u_id: 0,
    name: 'System',
    img: `${CONTENT}morvaine/tessaro_faction_avatar.png`,
    ts: now,
    msg: `Ask for a hand here, and lend one. <a data-url="${rules}">How we talk</a>`,
  };
}

/** What players say and hear in the rooms. */
export function roomEvents(guest: Guest, rooms: Rooms, world: World): Events {
  const { player, socket } = guest;
  const enter = (name: unknown): void => {
    const address = addressOf(name, player);
    if (address) {
      guest.moveTo(address);
      socket.emit('history', rooms.history(address), name === 'job' ? welcomeToJobs(socket, world.now()) : 0);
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
      if (address && typeof words === 'string' && words.trim())
        rooms.say(address, player, linked(words, world));
    },
    chat_handshake() {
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
      guest.moveTo('world');
    },
  };
}
