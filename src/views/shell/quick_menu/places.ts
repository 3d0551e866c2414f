import type { TextOf, Words } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import type { QuickMenuView } from './quick_menu_view';

interface Place {
  id: string;
  icon: string;
  /** Its texts in the section `home`. */
  title: TextOf<'home'>;
  note: TextOf<'home'>;
  /** The note ends with the place where the player is. */
  located?: true;
  /** The title that the header has there, in the section `header`. */
  header: TextOf<'header'>;
  open: Taps<QuickMenuView>[string];
}

export const places: Place[] = [
  {
    id: 'bb_quick_menu_quests',
    icon: 'icon-shambling-zombie',
    title: 'adventures',
    note: 'adventures_subtitle',
    located: true,
    header: 'quest',
    open: 'openQuests',
  },
  {
    id: 'bb_quick_menu_battles',
    icon: 'icon-sword-clash',
    title: 'battles',
    note: 'battles_subtitle',
    header: 'battle',
    open: 'openBattles',
  },
  {
    id: 'bb_quick_menu_bosses',
    icon: 'icon-daemon-skull',
    title: 'bosses',
    note: 'bosses_desc',
    header: 'bosses',
    open: 'openBosses',
  },
  {
    id: 'bb_quick_menu_home',
    icon: 'icon-barracks-tent',
    title: 'home',
    note: 'home_desc',
    header: 'home',
    open: 'openHome',
  },
];

/** What the menu shows to a player on the screen that the header calls so. */
export const placeRows = (texts: Words<'home'>, screen: string | undefined, location = '') =>
  places.map(({ located, ...place }) => ({
    ...place,
    title: texts[place.title],
    note: `${texts[place.note]}${located ? location : ''}`,
    here: place.header === screen,
  }));
