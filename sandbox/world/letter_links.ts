/*
 * Finds what a message links to, trying the game's own notation before a plain address. Only the
 * first address counts, so a foreign one ahead of ours yields nothing.
 */
import { SHARE_SITE } from '../localise';
import type { World } from './world';

interface Link {
  name: string;
  path: string;
}

const GAME_LINK = /link(\{[^$]*\})\$/;
const ADDRESS = /https?:\/\/\S+/;

/** The first link into the game that a message holds. The client shows it in place of its address. */
export function linkIn(world: World, words: string): { parsed?: Link; stripped?: boolean } {
  const written = GAME_LINK.exec(words)?.[1];
  if (written) return { parsed: JSON.parse(written), stripped: true };
  const [address] = ADDRESS.exec(words) ?? [];
  if (!address?.startsWith(SHARE_SITE)) return {};
  const path = new URL(address).pathname.slice(1);
  const name = nameOf(world, path.split('/'));
  // Stripped only if the address is the whole message; otherwise there are words around it to
  // keep.
  return name ? { parsed: { name, path }, stripped: address === words.trim() } : {};
}

/**
 * For factions/profile/88/ the place is factions and the id 88, compared as text.
 */
function nameOf({ players, factions }: World, [place, , id]: string[]): string | undefined {
  if (place === 'profile') return players.find((one) => String(one.id) === id)?.name;
  if (place === 'factions') return factions.find((one) => String(one.id) === id)?.name;
  return place === 'minigame' ? 'Challenge Help' : undefined;
}
