import { sentence } from '../sentence';
import type { Strength } from './goods';
import { type Happening, happen, settle, waitingFor } from './happenings';
import { type Hireling, hirelingStrength } from './hirelings';
import type { Player } from './player';
import type { World } from './world';

export type Member = Player | Hireling;

export const TOP_SLOTS = 6;

/** An ally fights for others with a part of their own strength. */
const ALLY_SHARE = 0.25;

export const squadLimit = (player: Player): number => 10 + player.level;

export const isFull = (player: Player): boolean => player.allies.length >= squadLimit(player);

/** Those who fight at somebody's side first of all. */
export const topMembers = (player: Player): Member[] => [...player.top];

export const topSquad = (player: Player): Player[] => player.allies.filter((ally) => player.top.has(ally));

const bonusOf = (player: Player, by: keyof Strength): number =>
  player.hirelings
    .filter((hireling) => player.top.has(hireling))
    .reduce((percent, { kind }) => percent + (kind.bonus?.[by] ?? 0), 0);

export const topBonus = (player: Player): Strength => ({
  attack: bonusOf(player, 'attack'),
  defense: bonusOf(player, 'defense'),
});

const strengthIn = (member: Member, by: keyof Strength): number =>
  'kind' in member ? hirelingStrength(member)[by] : Math.floor(member[by] * ALLY_SHARE);

function strongest(player: Player, members: Member[]): Strength {
  const sum = (by: keyof Strength) => {
    const points = members
      .map((member) => strengthIn(member, by))
      .sort((a, b) => b - a)
      .slice(0, TOP_SLOTS)
      .reduce((total, one) => total + one, 0);
    return Math.floor(points * (1 + bonusOf(player, by) / 100));
  };
  return { attack: sum('attack'), defense: sum('defense') };
}

export const topStrength = (player: Player): Strength => strongest(player, topMembers(player));

/** What it could be with the best of all who are there. */
export const bestTopStrength = (player: Player): Strength =>
  strongest(player, [...player.allies, ...player.hirelings]);

/** Both stand by each other from now on. */
export function befriend(player: Player, other: Player): void {
  if (!player.allies.includes(other)) player.allies = [...player.allies, other];
  if (!other.allies.includes(player)) other.allies = [...other.allies, player];
}

/** Whoever has asked hears of it. */
export function accept(world: World, player: Player, invitation: Happening<'invite'>): void {
  settle(invitation);
  befriend(player, invitation.by);
  player.gamerPoints.earn('friend_helped');
  happen(world, 'joined', player, invitation.by, {});
}

export function part(player: Player, other: Player): void {
  for (const [one, left] of [
    [player, other],
    [other, player],
  ] as const) {
    one.allies = one.allies.filter((ally) => ally !== left);
    one.top.delete(left);
  }
}

/**
 * Asks somebody into the squad, or says why that can't be. Whoever has asked the player themselves agrees at once, and
 * so do the people whom nobody plays.
 */
export function invite(world: World, player: Player, other: Player | undefined): string | undefined {
  if (!other) return 'There is nobody of that name.';
  if (other === player) return 'You stand by yourself already.';
  if (player.allies.includes(other)) return sentence`${other.name} is in your squad already.`;
  if (isFull(player)) return 'Your squad is full. Reach another level to make room.';
  if (hasInvited(world, player, other))
    return sentence`${other.name} hasn't answered your last invitation yet.`;
  const theirs = waitingFor(world, player, 'invite').find(({ by }) => by === other);
  if (theirs) accept(world, player, theirs);
  else if (other.isNew) befriend(player, other);
  else happen(world, 'invite', player, other, {});
  return undefined;
}

export const hasInvited = (world: World, player: Player, other: Player): boolean =>
  waitingFor(world, other, 'invite').some(({ by }) => by === player);
