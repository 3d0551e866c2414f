import { AppConfig } from './app_config';
import deployment from './deployment.json' with { type: 'json' };

const installLink = (link: string): string => `${link}?channel=MorvaineApp`;

/** By what players find the game on a network: the end of its page's address. */
const handle = (mark: string, page: string): string => {
  const name = page.split('/').filter(Boolean).slice(2).pop();
  return name ? mark + name : '';
};

/** Pages outside the game, and the games of the family by their id. */
export const links = {
  forum_url: deployment.forum,
  account_picture_url: deployment.account_pictures,
  chat_guideline_url: deployment.chat_guidelines,
  lounge_closed_url: deployment.lounge_closed,
  terms_url: deployment.terms,
  privacy_url: deployment.privacy,
  support_url: deployment.support_site,
  support_email: deployment.support_email,

  instagram_url: deployment.instagram_page,
  instagram_tag: handle('@', deployment.instagram_page),
  facebook_url: deployment.facebook_page,
  facebook_tag: handle('/', deployment.facebook_page),
  twitter_url: deployment.twitter_page,
  twitter_tag: handle('@', deployment.twitter_page),
  youtube_url: '',
  youtube_tag: '',
  fb_app_invites: { enabled: true, url: deployment.facebook_invite_link, picture: null },

  game_promo_web: [
    { css: 'promo-mv', url: deployment.mobile_web_morvaine },
    { css: 'promo-qr', url: deployment.mobile_web_quorra },
    { css: 'promo-bk', url: deployment.mobile_web_brannik },
  ],
  game_promo_ios: null,

  appstore_review_url: {
    ios: deployment.app_store_review_page,
    android: `market://details?id=${AppConfig.id}`,
    'amazon-fireos': `amzn://apps/android?p=${AppConfig.id}`,
  },
  appstore_url: {
    applink: deployment.share_site,
    web: deployment.mobile_web_morvaine,
    ios: deployment.app_store_page,
    android: deployment.play_store_page,
    'amazon-fireos': deployment.amazon_store_page,
  },
  referral_url: deployment.referral_link,

  cross_platform_lookup: { 1: 'Brannik', 2: 'Quorra', 3: 'Ostrel', 4: 'Morvaine' },
  cross_platform_url: {
    1: installLink(deployment.install_link_brannik),
    2: installLink(deployment.install_link_quorra),
    3: installLink(deployment.install_link_ostrel),
    4: installLink(deployment.install_link_morvaine),
  },

  platform_logos: {
    facebook: 'images/network_facebook.svg',
    ios: 'images/network_apple.svg',
    android: 'images/network_google.svg',
    tessaroplay: 'images/network_tessaro_play.svg',
    amazon: 'images/network_amazon.svg',
    apple: 'images/network_apple.svg',
  },
};
