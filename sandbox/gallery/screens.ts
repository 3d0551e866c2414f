import { menuRows } from '../../src/views/shell/menu/entries';
import { placeRows } from '../../src/views/shell/quick_menu/places';
import * as sample from './samples';
import type { Stage } from './stage';

/** The gate, before anybody is let in. */
const door = (stage: Stage): Stage =>
  stage.put('login_container', stage.html('login_template', ['login'], sample.login));

/** The game's frame around a screen. */
function game(stage: Stage, title = 'HOME', content = ''): Stage {
  stage
    .put('game_header', stage.html('header_template', ['header'], sample.player))
    .put('app_title', title)
    .put('game_footer', stage.html('game_footer_template', ['footer']))
    .put('chat_footer_contents', stage.html('footer_chat_template', [], sample.chat))
    .show('chat_footer', 'chat_footer_toggle')
    .put('footer_badge', '12')
    .put('game_content', content);
  stage.find('app_title').style.setProperty('--length', String(title.length));
  stage.find('header_back').hidden = title === 'HOME';
  stage.find('page_wrapper').className = 'with-chat';
  stage.find('nav_home_wrap').classList.add('pressed');
  return stage;
}

const home = (stage: Stage): Stage =>
  game(stage, 'HOME', stage.html('home_template', ['home'], sample.home))
    .put('home_image_carousel_top', stage.html('banner_contents_template', [], sample.banners))
    .put('home_image_carousel_bottom', stage.html('banner_contents_template', [], sample.games));

/** An inline card over the home screen, at its usual place unless told otherwise. */
const card = (stage: Stage, content: string, place = ''): Stage =>
  home(stage)
    .first('game_container', stage.html('generic_inline_card_template', [], { place }))
    .put('inline_card_container', content);

const panel = (stage: Stage, content: string): Stage =>
  home(stage)
    .first('game_container', stage.html('panel_template', ['panel'], { container_style: sample.panel }))
    .put('panel_contents', content)
    .slideIn('panel_contents');

function locks(stage: Stage): Stage {
  home(stage);
  for (const [id, kind, unlocked] of sample.gates) {
    const about = { unlock_lvl: 12, unlocked, lock: unlocked ? 'unlock' : 'lock' };
    stage.first(id, stage.html(`gated_features_${kind}_template`, [], about));
    stage.find(id).classList.add('gated-slide-up-info', ...(unlocked ? [] : ['gated-grayscale']));
  }
  return stage;
}

export const screens: Record<string, (stage: Stage) => unknown> = {
  login: door,
  login_form: (stage) =>
    door(stage).put('tp_login_container', stage.html('tp_login_template', ['login'], sample.login)),
  login_reset: (stage) =>
    door(stage).first('login_content', stage.html('forgot_password_modal_template', ['secure'])),
  home,
  locks,
  more: (stage) => {
    const entries = menuRows(stage.texts.language.menu!, true, () => true);
    return game(stage, 'MORE', stage.html('menu_panel_template', [], { entries }));
  },
  quick_menu: (stage) => {
    const places = placeRows(stage.texts.language.home!, 'home', 'Harbour District');
    home(stage).first('game_container', stage.html('quick_view_menu_template', [], { places }));
    stage.find('quick_view_menu_wrapper').classList.add('open');
  },
  goals: (stage) =>
    game(stage, 'GOALS', stage.html('goals_panel_template')).put(
      'goals_content',
      sample.goals.map((goal) => stage.html('goal_template', [], goal)).join(''),
    ),
  filter: (stage) =>
    game(stage, 'NEWS', stage.html('filter_header_template', ['filter_news'], sample.filter)).first(
      'game_container',
      stage.html('filter_content_template', ['filter_news'], sample.filter),
    ),
  loading: (stage) => home(stage).show('loading_panel').put('loading_panel_text', 'Logging in...'),
  message_card: (stage) => card(stage, stage.html('inline_card_modal_template', [], { msg: sample.message })),
  gamer_points: (stage) =>
    card(stage, stage.html('gamer_points_card_template', ['gamer_points'])).put(
      'alert_gamer_point_container',
      stage.html('gamer_point_alert_template', ['gamer_points'], sample.gamerPoints),
    ),
  lost_connection: (stage) =>
    home(stage)
      .first('mobile_wrapper', stage.html('generic_card_template', [], { place: 'top-0 bg-card' }))
      .put('card_container', stage.html('card_connection_template', [], sample.lostConnection)),
  new_unlocks: (stage) =>
    home(stage)
      .first('mobile_wrapper', stage.html('generic_card_template', [], { place: 'top-114 bg-intro-card' }))
      .put('card_container', stage.html('card_ftue_unlock_template', ['card'], sample.unlocks)),
  locked_feature: (stage) =>
    panel(stage, stage.html('gated_info_panel_template', ['gated_features_info'], sample.lockedFeature)),
  accept_panel: (stage) =>
    panel(stage, stage.html('accept_panel_template', ['nps'], { msg: 'Thank you for telling us.' })),
  result_panel: (stage) =>
    home(stage)
      .first('game_container', stage.html('attribute_response_panel_template', [], sample.shortage))
      .first('game_container', stage.html('alert_shade_template'))
      .slideIn('attribute_response_panel_display_contents'),
  toast: (stage) =>
    home(stage).first('mobile_wrapper', stage.html('generic_response_template', [], sample.toast)),
  failed_toast: (stage) =>
    home(stage).first('mobile_wrapper', stage.html('generic_response_template', [], sample.failedToast)),
  host: (stage) =>
    home(stage)
      .first('mobile_wrapper', stage.html('new_ftue_host_char_template', [], { next_button: 'NEXT' }))
      .put('speech_bubble_text', sample.words)
      .show('ftue_host_next'),
};
