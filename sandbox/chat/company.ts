/*
 * Brings the cast, the players marked isCast, to life with timers and callbacks. One interval
 * makes them talk in the world room, another moves fights, factions, the arena and hunts along.
 * Callbacks set on the rooms and the letters let them answer others after a short delay.
 */
import { liveInArena } from '../world/arena';
import { oneOf } from '../world/dice';
import { liveInFactions } from '../world/factions';
import { quarrel } from '../world/fights';
import { fightBosses, wakeBosses } from '../world/hunts';
import { type Game, helpOut, runOut } from '../world/minigames';
import type { Player } from '../world/player';
import type { World } from '../world/world';
import type { Rooms } from './rooms';
import { SmallTalk } from './small_talk';

const SECOND = 1000;

/** People who talk now and then, and answer whoever speaks, so that nobody is alone who tries the game. */
export function keepCompany(rooms: Rooms, world: World): () => void {
  const cast = world.players.filter(({ isCast }) => isCast);
  const talk = new SmallTalk(world);
  const talking = setInterval(() => {
    const [speaker, other] = [talk.next(cast), talk.next(cast)];
    rooms.say('world', speaker, talk.remark(other.name));
  }, 40 * SECOND);
  /** Whoever wakes a boss calls for help. */
  const hunt = (): void => {
    // Fighting comes before waking, so a boss woken in this round is fought from the next round
    // on.
    fightBosses(world, cast);
    for (const { kind, owner, call } of wakeBosses(world, cast))
      rooms.say(kind.type === 'raid' ? 'world' : 'job', owner, call);
  };
  // Runs once at the start, as the interval below first fires after 15 seconds.
  hunt();
  quarrel(world, cast);
  const living = setInterval(() => {
    liveInFactions(world);
    liveInArena(world);
    quarrel(world, cast);
    world.wars.current.strikeBack();
    hunt();
    runOut(world, cast);
  }, 15 * SECOND);
  rooms.onWords = (address: string, speaker: Player, words: string) => {
    const { faction } = speaker;
    const inFaction = faction && address === `faction:${faction.id}`;
    // An answer goes through rooms.say and so comes back here. Ignoring cast speakers keeps them
    // from answering each other without end.
    if (speaker.isCast || !(inFaction || address === 'world' || address === 'job')) return;
    const listeners = inFaction ? [...faction.members].filter(({ isCast }) => isCast) : cast;
    const listener = oneOf(listeners, world.random);
    if (!listener) return;
    const answer = talk.answer(words, speaker.name);
    setTimeout(() => rooms.say(address, listener, answer), 3 * SECOND);
  };
  world.letters.onLetter = ({ kind, from, to }) => {
    // Replies run from cast to player and fail this test, so a letter gets one reply.
    if (cast.includes(to) && !cast.includes(from))
      setTimeout(() => world.letters.chat(to, from, kind), 8 * SECOND);
  };
  return () => {
    clearInterval(talking);
    clearInterval(living);
  };
}

/** Allies of the cast come one after the other to whoever asks for a turn in a minigame. */
export function comeToHelp(world: World, player: Player, game: Game): void {
  const helpers = player.allies.filter(({ isCast }) => isCast).slice(0, game.friends);
  for (const [index, helper] of helpers.entries()) {
    // Helpers arrive after 6, 13 and 20 seconds, and so on.
    setTimeout(() => helpOut(world, helper, player, game), (6 + index * 7) * SECOND);
  }
}
