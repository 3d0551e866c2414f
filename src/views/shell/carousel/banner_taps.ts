import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { openFactionQuests } from '../../../app/factions';
import { type OpenOptions, openScreen, redirect } from '../../../app/open_screen';
import type { ScreenName } from '../../../app/screens';
import { framework } from '../../../plugins/framework';
import { openCard } from '../../../ui/cards';
import { servedPath } from '../../../ui/path';
import { logTap } from '../home/entry_points';
import type { Banner } from './banner_list';

const enter = (target: string, screen: ScreenName, options?: OpenOptions) => () => {
  logTap(target, 'carousel');
  openScreen(screen, options);
};

const openPack = (): void => openCard('starter_pack');

/** What the banners lead to, by the beginning of their names. */
const taps: Record<string, (banner: Banner) => void> = {
  'crate-banner': enter('crates', 'shop_crate_view'),
  home_arena_banner: enter('arena', 'battle_arena_view'),
  home_battle_royale_banner: enter('battle_royale', 'battle_royale_view'),
  home_items_banner: enter('limited_quantity', 'limited_stock'),
  home_limiteds_banner: enter('limited_time', 'limited_offers'),
  daily_quests_banner: enter('daily_quests', 'shop_daily_quests_view'),
  home_faction_quest_banner: openFactionQuests,
  home_starter_banner: openPack,
  home_booster_banner: openPack,
  home_raid_banner: enter('raid', 'boss_list_view', {
    path: 'load_bosses_new/raid',
    req_id: 'CarouselView.showRaidBoss',
  }),
  home_bounty_blitz_banner: () => void openScreen('fight_hitlist_list_view'),
  game_banner: openGame,
};

export function openBanner(banner: Banner): void {
  const [, tap = openPromotion] =
    Object.entries(taps).find(([name]) => banner.class_id.startsWith(name)) ?? [];
  tap(banner);
}

function openGame({ g_id }: Banner): void {
  const pages = framework.config<Record<string, string>>('cross_platform_url') || {};
  const page = pages[String(g_id)];
  if (page) framework.openWebPage(page);
  logAnalyticsEvent('home_footer_carousel', { target: g_id });
}

async function openPromotion({ link }: Banner): Promise<void> {
  if (!link) return;
  const reply = await framework.ask(servedPath(link), { req_id: 'CarouselView.showPromoLink' });
  if (reply.state === 'answered') redirect(reply.answer);
}
