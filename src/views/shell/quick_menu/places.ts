import type { Taps } from '../../../plugins/qor_view';
import type { QuickMenuView } from './quick_menu_view';

interface Place {
  id: string;
  icon: string;
  /** Its texts in the section `home`. */
  title: string;
  note: string;
  /** A field of the player's record that ends the note. */
  detail?: 'loc_name';
  /** The title that the header has there, in the section `header`. */
  header: string;
  open: Taps<QuickMenuView>[string];
}

export const places: Place[] = [
  {
    id: 'bb_quick_menu_quests',
    icon: 'icon-shambling-zombie',
    title: 'adventures',
    note: 'adventures_subtitle',
    detail: 'loc_name',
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
