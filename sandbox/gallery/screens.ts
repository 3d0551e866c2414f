import type { Draw } from './render';
import { banners, chat, filter, gamerPoints, goals, home, login, player, shortage, unlocks } from './samples';

interface Parts {
  header?: string;
  footer?: string;
  content?: string;
  /** Put first into the game area, as cards and panels are. */
  over?: string;
  /** Put first into the page, over header and footer. */
  top?: string;
}

/** The frame that the game stands in, filled. */
function page(draw: Draw, { header, footer, content = '', over = '', top = '' }: Parts): string {
  const fill = (html: string, id: string, inner: string) =>
    html.replace(new RegExp(`(id="${id}"[^>]*?)( hidden)?>`), (_, start) => `${start}>${inner}`);
  let html = draw('wrapper');
  html = fill(html, 'game_header', header ?? draw('header_template', ['header'], player));
  html = fill(html, 'game_footer', footer ?? footerWithChat(draw));
  html = fill(html, 'game_content', content).replace(
    'id="page_wrapper"',
    'id="page_wrapper" class="with-chat"',
  );
  html = fill(html, 'game_container', over);
  return fill(html, 'mobile_wrapper', top);
}

function footerWithChat(draw: Draw): string {
  return draw('game_footer_template', ['footer'])
    .replaceAll(/(id="chat_footer\w*"[^>]*) hidden/g, '$1')
    .replace(/(id="chat_footer_contents"[^>]*>)/, `$1${draw('footer_chat_template', [], chat)}`)
    .replace('id="nav_home_wrap" class="nav-key"', 'id="nav_home_wrap" class="nav-key pressed"')
    .replace('id="nav_home" class="button"', 'id="nav_home" class="button selected"')
    .replace(/(id="footer_badge"[^>]*) hidden>/, '$1>12');
}

function homeScreen(draw: Draw): string {
  const top = draw(
    'banner_contents_template',
    [],
    banners(['home_limiteds_banner', 'Limited time offers'], ['home_raid_banner_3', 'Raid boss']),
  );
  const games = draw('banner_contents_template', [], banners(['game_banner_ostrel', 'Ostrel']));
  return draw('home_template', ['home'], home)
    .replace(/(id="home_image_carousel_top"[^>]*?) hidden>/, `$1>${top}`)
    .replace(/(id="home_image_carousel_bottom"[^>]*>)/, `$1${games}`);
}

function door(draw: Draw, form = '', over = ''): string {
  const html = draw('login_template', ['login'], login)
    .replace(/(id="login_content">)/, `$1${over}`)
    .replace(/(id="tp_login_container") hidden>/, form ? `$1>${form}` : '$&');
  return draw('wrapper').replace('id="login_container">', `id="login_container">${html}`);
}

const behind = (draw: Draw, over: string) => page(draw, { content: homeScreen(draw), over });

const over = (draw: Draw, card: string, place = 'top-0 bg-card') =>
  page(draw, {
    content: homeScreen(draw),
    top: draw('generic_card_template', [], { place }).replace('></div>', `>${card}</div>`),
  });

const inline = (draw: Draw, card: string, place = 'top-114 z-1701') =>
  draw('generic_inline_card_template', [], { place }).replace('></div>', `>${card}</div>`);

/** As a panel stands once it has slid in. */
const still = (html: string) => html.replaceAll(/invisible |translate-y-200/g, '');

const titled = (draw: Draw, title: string, content: string) =>
  page(draw, { content, header: draw('header_template', ['header'], { ...player, title, home: false }) });

const panel = (draw: Draw, contents: string) => {
  const host = draw('panel_template', ['panel'], {
    container_style: 'left-0 right-0 bg-panel-grey box-shadow-panel',
  });
  return still(host).replace(/<div class="panel-loading">[\s\S]*?<\/div>/, contents);
};

/** The home screen of a newcomer, as the gates leave it. */
function lockedHome(draw: Draw): string {
  const gate = (template: string, unlocked = false) =>
    draw(template, [], { unlock_lvl: 12, unlocked, lock: unlocked ? 'unlock' : 'lock' });
  const hang = (html: string, id: string, lock: string) =>
    html.replace(
      new RegExp(`id="${id}" class="([^"]*)"([^>]*)>`),
      `class="$1 gated-grayscale relative"$2>${lock}`,
    );
  let html = homeScreen(draw);
  html = hang(html, 'bb_home_guild', gate('gated_features_half_page_button_template'));
  html = hang(html, 'bb_home_bosses', gate('gated_features_half_page_button_template', true));
  for (const id of ['bb_home_inventory', 'bb_home_invite', 'bb_home_rival']) {
    html = hang(html, id, gate('gated_features_small_top_right_lock_template', id === 'bb_home_rival'));
  }
  return hang(html, 'bb_home_battle_arena', gate('gated_features_full_page_button_template'));
}

export const screens: Record<string, (draw: Draw) => string> = {
  login: (draw) => door(draw),
  login_form: (draw) => door(draw, draw('tp_login_template', ['login'], login)),
  login_reset: (draw) => door(draw, '', draw('forgot_password_modal_template', ['secure'])),
  home: (draw) => page(draw, { content: homeScreen(draw) }),
  message_card: (draw) => {
    const msg =
      'This feature is locked until the Introduction is complete. Continue your Outbreaks to gain levels.';
    return behind(draw, inline(draw, draw('inline_card_modal_template', [], { msg })));
  },
  lost_connection: (draw) =>
    over(
      draw,
      draw('card_connection_template', [], {
        id: 'connection_card_container',
        title: 'Connection lost',
        texts: ['An internet connection is required to play, please check your network settings and retry.'],
        button: 'Retry',
      }),
    ),
  new_unlocks: (draw) =>
    over(draw, draw('card_ftue_unlock_template', ['card'], unlocks), 'top-114 bg-intro-card'),
  result_panel: (draw) =>
    behind(
      draw,
      draw('alert_shade_template') + still(draw('attribute_response_panel_template', [], shortage)),
    ),
  accept_panel: (draw) => {
    const msg = 'Thank you for telling us.<br>We read every word.';
    const panel = draw('panel_template', ['panel'], { container_style: 'left-0 right-0 box-shadow-panel' });
    const thanks = draw('accept_panel_template', ['nps'], { msg, height: 'height-175' });
    return behind(draw, still(panel).replace(/<div class="panel-loading">[\s\S]*?<\/div>/, thanks));
  },
  toasts: (draw) => {
    const toast = (vars: object) => draw('generic_response_template', [], vars);
    const good = toast({ msg: 'Gift sent!', icon: 'sent', bg_class: 'bg-success-message' });
    const bad = toast({ msg: 'Invalid Code!', icon: 'send-fail', bg_class: 'bg-error-message' });
    return page(draw, {
      content: homeScreen(draw),
      top: good + bad.replace('id=', 'style="top: 300px" id='),
    });
  },
  more: (draw) => titled(draw, 'MORE', draw('menu_panel_template', ['menu'])),
  quick_menu: (draw) =>
    behind(draw, draw('quick_view_menu_template', ['home'], { loc_name: 'Harbour District', at_home: true })),
  goals: (draw) => {
    const rows = goals.map((goal) => draw('goal_template', [], goal)).join('');
    return titled(draw, 'GOALS', draw('goals_panel_template').replace('</ul>', `${rows}</ul>`));
  },
  gamer_points: (draw) => {
    const points = draw('gamer_point_alert_template', ['gamer_points'], gamerPoints);
    const card = draw('gamer_points_card_template', ['gamer_points']);
    return behind(draw, inline(draw, card.replace(/(point_container">)/, `$1${points}`)));
  },
  locked_feature: (draw) => {
    const info = {
      info_id: 'faction',
      title: 'Factions',
      desc: 'Join forces with other Morvaines.',
      unlock_lvl: 12,
    };
    return behind(draw, panel(draw, draw('gated_info_panel_template', ['gated_features_info'], info)));
  },
  host: (draw) => {
    const words = 'Welcome, Survivor! You think you have what it takes to survive the skarrow horde?';
    const host = draw('new_ftue_host_char_template', [], { next_button: 'NEXT' });
    const top = host.replace(/(speech_bubble_text"[^>]*>)/, `$1${words}`).replace(' hidden', '');
    return page(draw, { content: homeScreen(draw), top });
  },
  filter: (draw) => {
    const bar = draw('filter_header_template', ['filter_news'], filter);
    const content = `<div style="padding-top: 8px">${bar}</div>`;
    return page(draw, { content, over: draw('filter_content_template', ['filter_news'], filter) });
  },
  locks: (draw) => page(draw, { content: lockedHome(draw) }),
};
