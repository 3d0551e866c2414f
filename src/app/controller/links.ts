import { framework } from '../../plugins/framework';
import { openCard } from '../../ui/cards';
import { escapeText, html, Markup } from '../../ui/markup';
import { logAnalyticsEvent } from './analytics';

/** Players of Facebook play on the first game server, everybody else on the second. */
const onFirstServer = (): boolean => framework.getNetwork() === 'fb';

export function getGameShareUrl(path: string, params: Record<string, string> = {}): string {
  const { applink } = framework.config<{ applink?: string }>('appstore_url') || {};
  if (!applink || typeof path !== 'string') return '';
  params.server = onFirstServer() ? 'server_1' : 'server_2';
  params.t_1 ??= 'ref';
  return Object.entries(params).reduce(
    (link, [name, value]) => `${link}${link.includes('?') ? '&' : '?'}${name}=${encodeURIComponent(value)}`,
    `${applink}/${path}`,
  );
}

export function getReferralUrl(): string {
  const general = String(framework.config('referral_url') || '');
  const user = framework.fetchObject('user');
  if (!user) return general;
  const prefix = framework.getNetwork() === 'fb' ? 'fb' : 'tp';
  return user.get('referral_url') || `${general}?tag=${prefix}${user.get('user_id')}`;
}

interface SocialStub {
  link: string;
  stub: string;
  txt: string;
}

/** A server message with tappable stubs. Its texts hold player names: each is escaped where it stands. */
export function renderSocialLink(message: Record<string, unknown>): Markup {
  const { base_string, link_count, ...entries } = message;
  if (!base_string || !link_count) return new Markup('');
  const text = String(base_string);
  const stubs = Object.values(entries)
    .filter((entry): entry is SocialStub =>
      Boolean((entry as SocialStub)?.link && (entry as SocialStub).stub),
    )
    .map((entry) => ({ ...entry, at: text.indexOf(entry.stub) }))
    .filter(({ at }) => at >= 0)
    .sort((a, b) => a.at - b.at);
  let markup = '';
  let end = 0;
  for (const { at, stub, link, txt } of stubs) {
    if (at < end) continue;
    markup += escapeText(text.slice(end, at)) + html('faction_board_stub_link', { msg: txt, stub: link });
    end = at + stub.length;
  }
  return new Markup(markup + escapeText(text.slice(end)));
}

export const setReferralTag = (tag: string): void => {
  framework.writeString('referral_tag', tag);
};

export const getReferralTag = (): string | false => framework.getString('referral_tag');

export function displayReferralPrompt(): void {
  const tag = getReferralTag();
  if (!tag) return;
  const way = tag.includes('fb') ? 'Facebook' : 'Play Now';
  const google = framework.currentTarget() === 'android' ? ' or Google' : '';
  framework.deleteItem('referral_tag');
  alert(`You've been referred! Login with ${way}${google} to receive additional referral rewards!`);
}

/** The phone, the attribution service and push messages hand links to this; they are followed later. */
export function setOpenUrlHandler(): void {
  globalThis.handleOpenURL = (url, data) => {
    framework.writeString('open_url', url);
    if (data) framework.writeObject('open_url_data', data);
  };
}

export function checkDeepLink(): void {
  if (!globalThis.hasBootedAppHome || globalThis.isAppBackgrounded || !framework.isAuthenticated()) return;
  framework.checkDeepLink();
  if (deepLinkExists()) followDeepLink();
}

export const deepLinkExists = (): boolean => framework.getDeepLinkArray() !== false;

export function followDeepLink(): void {
  const path = framework.getDeepLinkArray() || [];
  const params = framework.getDeepLinkParams() || {};
  const type = path[0];
  if (type) {
    const tracking = params.t_1 && params.t_2 ? `${params.t_1}-${params.t_2}` : 'none';
    if (params.server && (params.server === 'server_1') !== onFirstServer()) {
      const server = String(params.server).toUpperCase();
      openCard(
        'modal',
        `You are following a link intended for ${server}. Please login to the alternate game server through More -> My Accounts and try again.`,
      );
      logAnalyticsEvent('deeplink_blocked', { type, tracking });
    } else if (!framework.isFlagSet('disable_deeplinks')) {
      framework.log(`DrovekMobile :: Opening Deep Link [${JSON.stringify(path)}]`);
      Router.redirectWithArray(path, params);
      logAnalyticsEvent('deeplink_redirect', { type, tracking });
    }
  }
  framework.clearDeepLink();
}
