import { QorLanguage } from '../../../plugins/qor_language';
import type { AnyRecord } from '../../../plugins/record';
import { html, type Markup } from '../../../ui/markup';

/** What a raid brings besides its own reward: tokens for the shop, and bounties. */
export interface RaidGains {
  raid_shop?: AnyRecord;
  raid_bounty?: AnyRecord;
}

const ICONS: Record<string, string> = {
  attack: 'icon-battle-axe',
  heal: 'icon-heart-plus',
  kill: 'icon-spider-face',
};

/** The line below a raid's name. Nothing when its list told of neither. */
export function raidHeader({ raid_shop: shop, raid_bounty }: RaidGains): Markup {
  const types: AnyRecord[] = raid_bounty?.types ?? [];
  const bounty = raid_bounty && {
    title: QorLanguage.fetch(
      types.some(({ can_collect }) => can_collect) ? 'boss.collect_bounties' : 'boss.raid_bounties',
    ),
    waits: types.some(({ can_collect }) => can_collect),
    types: types.map((one) => ({ ...one, icon: ICONS[one.type] ?? ICONS.attack })),
  };
  const tokens = shop && { ...shop, boosted: Number(shop.token_boost) > 0 };
  return html('boss_raid_header_template', { tokens, bounty });
}
