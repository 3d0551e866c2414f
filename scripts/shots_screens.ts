import type { Page } from '@playwright/test';
import { toHome } from '../tests/roads';

type Road = (page: Page) => Promise<unknown>;

const home =
  (...taps: string[]): Road =>
  async (page) => {
    await toHome(page);
    for (const tap of taps) await page.locator(tap).click();
  };

const more = (entry: string): Road => home('#nav_more', entry);

const card =
  (layer: 'inline_card' | 'card', kind: string, data?: unknown): Road =>
  async (page) => {
    await toHome(page);
    await page.evaluate(([layer, kind, data]) => _framework!.getPersistentView(layer).render(kind, data), [
      layer,
      kind,
      data,
    ] as const);
  };

const newcomer: Road = async (page) => {
  await page.locator('#tp_login').click();
  await page.locator('#tp_login_email').fill('newcomer@morvaine.test');
  await page.locator('#tp_login_pass').fill('a new password');
  await page.locator('#tp_login_submit').click();
};

/** Every screen and the road to it. */
export const screens: Record<string, Road> = {
  login: (page) => page.locator('#login_content').waitFor(),
  login_form: (page) => page.locator('#tp_login').click(),
  forgotten_password: async (page) => {
    await page.locator('#tp_login').click();
    await page.locator('#forgot_password_link').click();
  },
  character: newcomer,
  host: async (page) => {
    await newcomer(page);
    await page.getByRole('button', { name: 'Firebrand' }).click();
    await page.getByRole('button', { name: 'Continue' }).click();
  },
  home: home(),
  home_end: async (page) => {
    await toHome(page);
    await page.evaluate(() => document.getElementById('page_wrapper')!.scrollTo(0, 1e5));
  },
  fights: home('#home_battles_wrapper'),
  fight: home('#home_battles_wrapper', '.attack-user-action >> nth=0'),
  hitlist: home('#home_hitlist_wrapper'),
  rivals: home('#home_rivals_wrapper'),
  profile: home('.header-picture'),
  other_profile: home('#home_battles_wrapper', '.view-profile-action >> nth=0'),
  achievements: home('.bb_daily_reward_icon', '#goals_achievements'),
  quick_menu: home('#app_title'),
  more: home('#nav_more'),
  goals: home('.bb_daily_reward_icon'),
  gamer_points: home('.bb_daily_reward_icon', '#gp_goal'),
  accounts: more('#menu_server'),
  support: more('#menu_support'),
  help: more('#menu_help'),
  settings: more('#menu_settings'),
  more_games: more('#menu_cross_platform'),
  survey: home('#header_warning'),
  chat: home('#chat_footer_contents'),
  message: card('inline_card', 'modal', 'Your gift is on its way to Brick.'),
  exit: card('card', 'confirm_app_exit'),
  server_error: card('card', 'connection_404'),
  new_version: card('card', 'update', {
    target: { major: 3, minor: 18 },
    can_close: true,
    desc: 'A new version of Morvaine is ready.',
    update_bullets: [{ update_details: 'New bosses' }, { update_details: 'Faster fights' }],
  }),
};
