import type { TextOf, Words } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import type { MenuView } from './menu_view';

/** Texts with a line below. */
type Name = {
  [T in TextOf<'menu'>]: T extends `${infer N extends TextOf<'menu'>}_desc` ? N : never;
}[TextOf<'menu'>];

interface Entry {
  id: string;
  icon: string;
  /** Names its title in the section `menu` and, with `_desc`, the line below. */
  text: Name;
  /** In its place for members of a faction. */
  member_text?: Name;
  open: Taps<MenuView>[string];
  /** Counts what is new there. */
  badge?: string;
  /** A switch of the configuration. */
  needs?: string;
}

/** The More menu from top to bottom. */
export const entries: Entry[] = [
  { id: 'menu_profile', icon: 'icon-id-card', text: 'profile', open: 'menuProfile' },
  {
    id: 'menu_faction_alerts',
    icon: 'icon-flying-flag',
    text: 'faction',
    member_text: 'in_faction',
    open: 'menuFaction',
    badge: 'menu_faction_badge',
  },
  { id: 'menu_bank', icon: 'icon-strongbox', text: 'bank', open: 'menuBank' },
  {
    id: 'menu_messages',
    icon: 'icon-envelope',
    text: 'messages',
    open: 'menuMessages',
    badge: 'menu_message_badge',
  },
  { id: 'menu_chat', icon: 'icon-talk', text: 'chat', open: 'menuChat' },
  { id: 'menu_leaderboard', icon: 'icon-podium', text: 'leaderboards', open: 'menuLeaderboard' },
  { id: 'menu_server', icon: 'icon-keyring', text: 'account', open: 'menuServer' },
  { id: 'menu_support', icon: 'icon-help', text: 'faq', open: 'menuSupport' },
  {
    id: 'menu_tutorial',
    icon: 'icon-film-spool',
    text: 'tutorial',
    open: 'menuTutorial',
    needs: 'tutorial_vids_enabled',
  },
  { id: 'menu_help', icon: 'icon-secret-book', text: 'help', open: 'menuHelp' },
  { id: 'menu_feedback', icon: 'icon-notebook', text: 'feedback', open: 'menuFeedback' },
  { id: 'menu_forum', icon: 'icon-conversation', text: 'forums', open: 'menuForum' },
  { id: 'menu_settings', icon: 'icon-settings-knobs', text: 'settings', open: 'menuSettings' },
  { id: 'menu_cross_platform', icon: 'icon-gamepad', text: 'more', open: 'menuCrossPlatform' },
  { id: 'menu_terms', icon: 'icon-scroll-unfurled', text: 'terms', open: 'menuTerms' },
  { id: 'menu_privacy', icon: 'icon-eye-shield', text: 'privacy', open: 'menuPrivacy' },
];

/** What the page shows: a member of a faction finds its messages there, and what is switched off is left out. */
export const menuRows = (texts: Words<'menu'>, member: boolean, isOn: (flag: string) => unknown) =>
  entries
    .filter(({ needs }) => !needs || isOn(needs))
    .map(({ text, member_text, ...entry }) => {
      const key = (member && member_text) || text;
      return { ...entry, title: texts[key], note: texts[`${key}_desc`] };
    });
