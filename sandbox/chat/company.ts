import { liveInArena } from '../world/arena';
import { liveInFactions } from '../world/factions';
import { quarrel } from '../world/fights';
import type { Player } from '../world/player';
import type { World } from '../world/world';
import type { Rooms } from './rooms';

const SECOND = 1000;

const REMARKS = [
  'Who left the crane bridge open again?',
  'Soup at the relief line until eight.',
  'Three bosses in one night. My boots are done.',
  'Selling nothing. Just bored on watch.',
  'If you hear scratching in the tunnels, that was me. I hope.',
  'The medic says hello and please stop getting bitten.',
  'Bounty on me is up to 40k. Flattered.',
];
const ANSWERS = ['Copy that.', 'On my way.', 'Ha! Same here.', 'Careful out there.', 'Tell me about it.'];

/** People who talk now and then, and answer whoever speaks, so that nobody is alone who tries the game. */
export function keepCompany(rooms: Rooms, world: World): () => void {
  const cast = world.players.filter(({ portrait }) => portrait);
  const one = <T>(list: T[]): T => list[Math.floor(world.random() * list.length)]!;
  const talking = setInterval(() => rooms.say('world', one(cast), one(REMARKS)), 40 * SECOND);
  quarrel(world, cast);
  const living = setInterval(() => {
    liveInFactions(world);
    liveInArena(world);
    quarrel(world, cast);
    world.wars.current.strikeBack();
  }, 15 * SECOND);
  rooms.onWords = (address: string, speaker: Player) => {
    const { faction } = speaker;
    const inFaction = faction && address === `faction:${faction.id}`;
    if (speaker.portrait || !(inFaction || address === 'world' || address === 'job')) return;
    const listeners = inFaction ? [...faction.members].filter(({ portrait }) => portrait) : cast;
    if (listeners.length > 0) setTimeout(() => rooms.say(address, one(listeners), one(ANSWERS)), 3 * SECOND);
  };
  world.letters.onLetter = ({ kind, from, to }) => {
    if (cast.includes(to) && !cast.includes(from))
      setTimeout(() => world.letters.chat(to, from, kind), 8 * SECOND);
  };
  return () => {
    clearInterval(talking);
    clearInterval(living);
  };
}
