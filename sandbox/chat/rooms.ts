/*
 * Keeps what was said under each address and sends new messages to the connections there. Public
 * words take one path through say: write shapes the message, keep stores it, the namespace sends
 * it and onWords hears of it. Private news goes by tell to a player's mailbox, a room of its own
 * that evict also uses to find that player's sockets.
 */
import type { Namespace } from 'socket.io';
import type { ChatMessage, ChatNews, ChatOrders } from '../../src/contract/chat_server';
import type { Faction } from '../world/factions';
import type { Player } from '../world/player';
import { faceOf } from '../world/record';
import type { World } from '../world/world';
import type { ChatSocket } from '.';

const LONGEST = 500;
const REMEMBERED = 50;

const SMALL_TALK: [room: string, speaker: number, words: string][] = [
  ['world', 0, 'Anyone else hear the sirens by the docks?'],
  ['world', 4, 'Skarrow at the east fence. Two squads are on it.'],
  ['world', 9, 'Trading a Flare Gun for company on a night shift'],
  ['world', 1, 'Room for two link{"name":"Ninth Wardens (Level 12)","path":"factions/profile/88/"}$'],
  ['job', 2, 'Need one more hand on Hold the Crane Bridge'],
  ['job', 7, 'Helped! Good luck out there'],
  ['faction:88', 1, '68 outbreaks left on our quest, Wardens!'],
  ['group:1', 0, 'Soup is on. Bring your own spoon.'],
  ['group:1', 2, 'On my way from the bridge'],
];

/** What has been said, and where. */
export class Rooms {
  /** Hears what is said, and where. */
  onWords?: (address: string, speaker: Player, words: string) => void;
  /**
   * Keep replaces a list instead of changing it, so an array handed out by history stays as it
   * was.
   */
  private readonly said = new Map<string, ChatMessage[]>();

  constructor(
    private readonly io: Namespace<ChatOrders, ChatNews>,
    private readonly world: World,
  ) {
    // Stored without say, so nothing is sent and onWords is not called. The world needs at least
    // ten players, as speaker 9 is looked up here.
    SMALL_TALK.forEach(([address, speaker, words], index) => {
      this.keep(address, this.write(world.players[speaker]!, words, world.now() - 900 + index * 120));
    });
  }

  /**
   * Asking about an unknown address gives an empty list and stores nothing.
   */
  history(address: string): ChatMessage[] {
    return this.said.get(address) ?? [];
  }

  say(address: string, player: Player, words: string): void {
    const message = this.write(player, words.slice(0, LONGEST), this.world.now());
    this.keep(address, message);
    this.io.to(address).emit('chat', message);
    // Comes last, so an answer follows the words it answers. The listener gets the full words, not
    // the 500 characters that were kept.
    this.onWords?.(address, player, words);
  }

  /** The address under which all connections of a player hear what concerns them alone. */
  mailboxOf({ id }: Player): string {
    return `player:${id}`;
  }

  /**
   * The event's name fixes the types of its values. A player without a connection misses the news,
   * as nothing is queued.
   */
  tell<Name extends keyof ChatNews>(
    player: Player,
    event: Name,
    ...values: Parameters<ChatNews[Name]>
  ): void {
    this.io.to(this.mailboxOf(player)).emit(event, ...values);
  }

  /** Takes a player out of a room that they may not be in any more. Gives their connections that were there. */
  evict(player: Player, address: string): ChatSocket[] {
    const mailbox = this.mailboxOf(player);
    // With two windows open, one in this room and one elsewhere, just the first is taken out.
    const there = [...this.io.sockets.values()].filter(
      ({ rooms }) => rooms.has(mailbox) && rooms.has(address),
    );
    for (const socket of there) socket.leave(address);
    return there;
  }

  private keep(address: string, message: ChatMessage): void {
    // With 50 messages kept, the next one pushes out the oldest.
    this.said.set(address, [...this.history(address), message].slice(-REMEMBERED));
  }

  private write(player: Player, msg: string, ts: number): ChatMessage {
    const { id, name, chat } = player;
    return {
      u_id: id,
      name,
      img: `/content/${faceOf(player)}`,
      ts,
      msg,
      chat_color: chat.color,
      mobile: true,
    };
  }
}

export const factionRoom = ({ id }: Faction): string => `faction:${id}`;

/** The room that a name means for a player, if they may be there. */
export function addressOf(name: unknown, { faction, inLounge }: Player): string | undefined {
  // Works on short names, not on addresses: 'faction' becomes 'faction:88' for a member of faction
  // 88 and undefined for a player without one.
  if (name === 'world' || name === 'job') return name;
  if (name === 'faction') return faction && factionRoom(faction);
  return name === 'lounge' && inLounge ? name : undefined;
}
