import type { UserFields } from '../../src/app/models/user_fields';
import type { Player } from './player';
import type { World } from './world';

const STAFF = 1;
const PLAYER = 2;

/** So long the staff thinks before it answers, in seconds. */
const THINKS = 15;

const ANSWERS = [
  'Thank you for your patience. We have looked into it and put it right. Is there anything else?',
  'Good to know. Could you tell us on which day that was?',
  'Done. Keep your head down out there.',
];

export interface Conversation {
  id: string;
  state: 0 | typeof STAFF | typeof PLAYER;
  /** The staff has written, and the player hasn't looked. */
  unread: boolean;
  messages: { by: Player | 'staff'; at: number; words: string }[];
}

/** The staff that answers players, one message at a time. */
export class SupportDesk {
  readonly staff = { id: 1, name: 'Warden Sable', portrait: 'portraits/staff.png' };
  private readonly conversations = new Map<Player, Conversation[]>();

  constructor(private readonly world: World) {}

  /** What a player has asked about. The staff has had its time to think. */
  of(player: Player): Conversation[] {
    const conversations = this.conversations.get(player) ?? [];
    for (const conversation of conversations) {
      const last = conversation.messages.at(-1)!;
      if (conversation.state !== STAFF || this.world.now() - last.at < THINKS) continue;
      const words = ANSWERS[(conversation.messages.length >> 1) % ANSWERS.length]!;
      conversation.messages.push({ by: 'staff', at: last.at + THINKS, words });
      conversation.state = PLAYER;
      conversation.unread = true;
    }
    return conversations;
  }

  /** What the player's record tells of it. */
  record(player: Player): Partial<UserFields> {
    const conversations = this.of(player);
    const unread = conversations.filter((one) => one.unread).length;
    return {
      has_admin: Number(conversations.length > 0),
      admin_message_count: unread,
      pending_admin_message: unread > 0,
    };
  }

  open(player: Player, words: string, at = this.world.now()): Conversation {
    const conversation: Conversation = {
      id: `s${this.world.nextId()}`,
      state: STAFF,
      unread: false,
      messages: [{ by: player, at, words }],
    };
    this.conversations.set(player, [conversation, ...(this.conversations.get(player) ?? [])]);
    return conversation;
  }

  /** The player may answer once, until the staff has written again. */
  reply(player: Player, id: unknown, words: string): Conversation | undefined {
    const conversation = this.of(player).find((one) => one.id === id);
    if (conversation?.state !== PLAYER) return undefined;
    conversation.messages.push({ by: player, at: this.world.now(), words });
    conversation.state = STAFF;
    return conversation;
  }
}
