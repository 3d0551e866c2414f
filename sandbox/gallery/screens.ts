import type { Draw } from './render';
import { banners, chat, home, login, player, shortage, unlocks } from './samples';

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
};
