import type { Draw } from './render';
import { banners, chat, home, login, player } from './samples';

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

export const screens: Record<string, (draw: Draw) => string> = {
  login: (draw) => door(draw),
  login_form: (draw) => door(draw, draw('tp_login_template', ['login'], login)),
  login_reset: (draw) => door(draw, '', draw('forgot_password_modal_template', ['secure'])),
  home: (draw) => page(draw, { content: homeScreen(draw) }),
};
