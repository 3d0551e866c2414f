import type { BannerEntry, Carousel } from '../../../contract/shell';
import { listOf } from '../../../plugins/given';
import { integer } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';

export interface Banner extends BannerEntry {
  /** What counts down on it, and the moment when that ends, in milliseconds. */
  timer?: 'raid' | 'bounty_blitz' | 'battle_royale';
  ends_at?: number;
}

interface Build {
  has_battle_royale: boolean;
  sells_packs: boolean;
}

/** The banners of what the server says is going on. */
export function eventBanners(
  { faction_quest, raid, blitz, starter, promo, battle_arena, battle_royale }: Carousel,
  { has_battle_royale, sells_packs }: Build,
  now = Date.now(),
): Banner[] {
  const clock = (timer: Banner['timer'], seconds: unknown) => {
    const left = integer(seconds);
    return left !== undefined && { timer, ends_at: now + left * 1000 };
  };
  const banners: Banner[] = [];
  if (trueLike(faction_quest)) banners.push({ class_id: 'home_faction_quest_banner', order: 2 });
  if (raid) {
    banners.push({ class_id: `home_raid_banner_${raid.raid_id}`, order: 2, ...clock('raid', raid.time) });
  }
  if (trueLike(blitz?.is_active)) {
    banners.push({ class_id: 'home_bounty_blitz_banner', order: 0, ...clock('bounty_blitz', blitz?.time) });
  }
  if (starter && trueLike(starter.txn) && sells_packs) {
    const class_id = starter.type ? `home_${starter.type}_banner` : 'home_starter_banner';
    banners.push({ class_id, order: 1, tag: starter.discount_tag });
  }
  banners.push(...listOf(promo));
  if (battle_arena && !trueLike(battle_arena.locked))
    banners.push({ class_id: 'home_arena_banner', order: 100 });
  if (has_battle_royale && Number(battle_royale?.time) > 0) {
    const { time, banner_url, show_timer = true } = battle_royale!;
    banners.push({
      class_id: 'home_battle_royale_banner',
      order: 3,
      bg_src: banner_url,
      ...(show_timer === true && clock('battle_royale', time)),
    });
  }
  return banners;
}

interface Viewer {
  level: number;
  /** Relief missions are part of the game. */
  missions: boolean;
  /** Kinds that this place or this player doesn't get to see. */
  without: string[];
}

/** The banners on screen, in their order. */
export function arrange(own: Banner[], events: Banner[], { level, missions, without }: Viewer): Banner[] {
  const inWindow = ({ level_low, level_high }: Banner): boolean =>
    !Number(level_high) || (Number(level_low) < level && level < Number(level_high));
  return [
    ...own.filter(inWindow),
    ...events,
    ...(missions ? [{ class_id: 'daily_quests_banner', order: 15 }] : []),
  ]
    .filter(({ class_id }) => !without.some((kind) => class_id.startsWith(kind)))
    .sort((a, b) => Number(a.order ?? 0) - Number(b.order ?? 0));
}
