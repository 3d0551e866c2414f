import { SHARE_SITE } from '../localise';
import type { Player } from './player';
import type { World } from './world';

/** Players of a squad write what they like, all others choose from ready-made words. */
export type Kind = 'squad' | 'public';

export interface Letter {
  id: number;
  kind: Kind;
  from: Player;
  to: Player;
  words: string;
  /** Seconds since the epoch; no two that a player sees are alike. */
  at: number;
  read: boolean;
}

/** What may be said to everybody. */
export const cannedWords: Record<string, string[]> = {
  Greetings: ['Hello!', 'Good to see you.', 'Thank you!', 'Take care out there.'],
  Fights: ['Good fight!', 'You got lucky.', 'I want a rematch.', 'Truce?'],
  Squad: ['Join my squad!', 'Let us help each other.', 'I need a hand with an outbreak.'],
};

const SMALL_TALK = [
  'Copy that. I am at the east fence until dawn.',
  'Ha! Tell that to the medic.',
  'Bring batteries, I bring soup.',
  'Give me an hour, then I am with you.',
  'Still at the docks. Still wet.',
  'You are the first sane voice today.',
  'I knew it! Cormac owes me a torch.',
  'Not over this line. They listen.',
  'Count me in, if there is a roof.',
  'My watch ends at six. Then we talk.',
  'I have written that down, in case I forget who I am.',
  'Fine by me. You carry the heavy half.',
];

/** What players have written to each other. */
export class Letters {
  /** Hears of each one. */
  onLetter?: (letter: Letter) => void;
  private readonly all: Letter[] = [];
  /** Each player throws away their own copy. */
  private readonly deleted = new Map<Player, Set<string>>();

  constructor(private readonly world: World) {}

  write(kind: Kind, from: Player, to: Player, words: string, at = this.world.now()): Letter {
    const last = this.all.filter((letter) => isAbout(letter, from) || isAbout(letter, to)).at(-1)?.at ?? 0;
    const id = this.world.nextId();
    const letter = { id, kind, from, to, words, at: Math.max(at, last + 1), read: false };
    this.all.push(letter);
    this.count(to);
    this.onLetter?.(letter);
    return letter;
  }

  /** Somebody of the cast has something to say, which they haven't said to this player yet. */
  chat(from: Player, to: Player, kind: Kind = 'squad'): void {
    const known = kind === 'squad' ? SMALL_TALK : Object.values(cannedWords).flat();
    const said = this.all.filter((letter) => letter.from === from && letter.to === to);
    const fresh = known.filter((words) => !said.some((letter) => letter.words === words));
    const list = fresh.length > 0 ? fresh : known;
    this.write(kind, from, to, list[Math.floor(this.world.random() * list.length)]!);
  }

  /** The newest first. What the player has said in public is listed by the client. */
  listFor(player: Player, kind: Kind): Letter[] {
    return this.visibleTo(player, kind).filter(({ to }) => kind === 'squad' || to === player);
  }

  /** What two have written to each other, which the player has read with that. */
  open(player: Player, other: Player, kind: Kind): Letter[] {
    const letters = this.visibleTo(player, kind).filter((letter) => isAbout(letter, other));
    for (const letter of letters) if (letter.to === player) letter.read = true;
    this.count(player);
    return letters;
  }

  /** By the other player and the time, as the client names a message. */
  delete(player: Player, name: string): void {
    this.deleted.set(player, new Set(this.deleted.get(player)).add(name));
    this.count(player);
  }

  isDeleted(player: Player, name: string): boolean {
    return this.deleted.get(player)?.has(name) === true;
  }

  private visibleTo(player: Player, kind: Kind): Letter[] {
    return this.all
      .filter((letter) => letter.kind === kind && isAbout(letter, player))
      .filter(({ from, to, at }) => !this.isDeleted(player, `${(from === player ? to : from).id}/${at}`))
      .reverse();
  }

  /** What waits behind the badges. */
  private count(player: Player): void {
    const unread = (kind: Kind) =>
      this.visibleTo(player, kind).filter(({ to, read }) => to === player && !read).length;
    const [squad, others] = [unread('squad'), unread('public')];
    player.notifications = {
      ...player.notifications,
      squad_message_count: squad,
      public_message_count: others,
      message_count: squad + others,
    };
  }
}

const isAbout = ({ from, to }: Letter, player: Player): boolean => from === player || to === player;

/** What the veteran finds in the mail. */
export function writeFirstLetters(world: World, to: Player): void {
  const [ada, bricks, , okafor] = world.players as [Player, Player, Player, Player];
  const { letters } = world;
  const ago = (minutes: number) => world.now() - minutes * 60;
  letters.write('squad', okafor, to, 'Stop getting bitten. That is medical advice.', ago(2_900)).read = true;
  letters.write('squad', to, okafor, 'I will try, doctor.', ago(2_880));
  letters.write(
    'squad',
    bricks,
    to,
    `Come and join us: ${SHARE_SITE}/factions/profile/88/ There is soup.`,
    ago(300),
  );
  letters.write('squad', ada, to, 'Night shift tonight? The docks are crawling and I am one short.', ago(12));
  letters.write('public', world.players[10]!, to, 'Good fight!  I want a rematch.', ago(1_500));
  world.support.open(to, 'My crate from Tuesday never came.', ago(200));
  for (const conversation of world.support.of(to)) conversation.unread = false;
}
