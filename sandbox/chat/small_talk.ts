import type { World } from '../world/world';

const PLACES = [
  'the docks',
  'the crane bridge',
  'the east fence',
  'the Sable line',
  'the old infirmary',
  'the car park',
  'gate nine',
  'the ferry landing',
  'the pharmacy roof',
  'the water tower',
];
const THINGS = [
  'batteries',
  'soup',
  'clean socks',
  'bandages',
  'a crowbar',
  'coffee',
  'diesel',
  'a spare boot',
  'two flares',
  'a working radio',
];

type Parts = Record<'place' | 'thing' | 'other' | 'name', string>;
type Phrase = (parts: Parts) => string;

const REMARKS: Phrase[] = [
  ({ place }) => `Anyone near ${place}? I could use a second pair of eyes.`,
  ({ thing, place }) => `Found ${thing} at ${place}. Finders keepers.`,
  ({ thing }) => `Who took ${thing}? I only looked away for a minute.`,
  ({ place }) => `All quiet at ${place}. I don't like it.`,
  ({ thing, other }) => `Trading ${thing} for ${other}, no questions asked.`,
  ({ name, thing }) => `${name} still owes me ${thing}.`,
  ({ name, place }) => `Has anybody seen ${name} since ${place}?`,
  ({ place }) => `The lights are out at ${place} again.`,
  ({ place }) => `If you go to ${place} tonight, go in pairs.`,
  ({ thing }) => `The relief line has ${thing} until eight.`,
  ({ place }) => `If you hear scratching at ${place}, that was me. I hope.`,
  ({ name }) => `There is a price on my head. ${name}, was that you?`,
  ({ place }) => `Three skarrow at ${place}, none left. My boots are done.`,
  ({ name }) => `${name} says hello, and please stop getting bitten.`,
  ({ thing, name }) => `Thank you for the gift, ${name}! I needed ${thing}.`,
  ({ place, thing }) => `Left ${thing} at ${place} for whoever has the next watch.`,
  ({ place }) => `Somebody has cut the wire at ${place}.`,
  ({ name, place }) => `Good fight, ${name}. Next time not at ${place}, I live there.`,
  ({ thing }) => `Day forty without ${thing}. Morale is fine. Mostly.`,
  ({ place }) => `You can see the whole zone from ${place}, if it ever stops raining.`,
];

const ANSWERS: [about: RegExp, phrases: Phrase[]][] = [
  [
    /^\W*(hi|hello|hey|good (morning|evening))\b/i,
    [
      ({ name }) => `Hello, ${name}!`,
      ({ name }) => `Evening, ${name}. Still in one piece?`,
      () => 'Look who is awake.',
      ({ place }) => `Hey! How is ${place}?`,
    ],
  ],
  [
    /thank/i,
    [() => 'Any time.', () => 'You would do the same for me.', ({ thing }) => `Pay me back in ${thing}.`],
  ],
  [
    /\?/,
    [
      ({ place }) => `Ask at ${place}, they know everything.`,
      () => 'Not that I know of.',
      () => 'Give me an hour and I can tell you.',
      ({ place }) => `Last I heard, yes. That was at ${place}.`,
      () => 'Who wants to know?',
      ({ thing }) => `For ${thing} I could remember.`,
    ],
  ],
  [
    /./,
    [
      () => 'Copy that.',
      ({ place }) => `On my way from ${place}.`,
      () => 'Ha! Same here.',
      () => 'Careful out there.',
      () => 'Tell me about it.',
      ({ thing }) => `Bring ${thing}, then we can talk.`,
      ({ name }) => `Well said, ${name}.`,
      ({ place }) => `They say the same at ${place}.`,
      () => 'Wait until you see the night shift.',
      () => 'I will write that on the wall.',
    ],
  ],
];

/** More often than a list is long: by then everything in it has been said. */
const TRIES = 40;

/** What people say. Nobody repeats what was said before, for as long as there is something new. */
export class SmallTalk {
  private readonly turns = new Map<unknown, unknown[]>();
  private readonly said = new Set<string>();

  constructor(private readonly world: World) {}

  /** Something that comes to somebody's mind. The name is that of another. */
  remark(name: string): string {
    return this.say(REMARKS, name);
  }

  answer(words: string, name: string): string {
    return this.say(ANSWERS.find(([about]) => about.test(words))![1], name);
  }

  /** Each of a list once, in an order of chance, before any comes again. */
  next<T>(list: T[]): T {
    const left = (this.turns.get(list) as T[] | undefined) ?? [];
    const from = left.length > 0 ? left : [...list];
    const [chosen] = from.splice(Math.floor(this.world.random() * from.length), 1);
    this.turns.set(list, from);
    return chosen!;
  }

  private say(phrases: Phrase[], name: string): string {
    let words = '';
    for (let tries = 0; tries < TRIES && (!words || this.said.has(words)); tries++) {
      const [thing, other] = [this.next(THINGS), this.next(THINGS)];
      words = this.next(phrases)({ place: this.next(PLACES), thing, other, name });
    }
    this.said.add(words);
    return words;
  }
}
