import { framework } from '../../../plugins/framework';
import type { CardKind } from '../../../ui/card_kind';
import { findView } from '../../../ui/registered';
import type { SettingsAnswer, Tab } from './settings_page';

const settingsCard = (tab?: Tab): CardKind<undefined, SettingsAnswer> => ({
  place: 'top-0 z-5000 padding-top-115',
  load: () => framework.ask('get_mobile_settings/', { req_id: 'SettingsView.GetMobileSettings' }),
  draw({ answer }) {
    const view = findView('settings_view');
    return view && view.open(answer, tab).el;
  },
});

export const game_settings = settingsCard();
/** Fights lead to what counts in them. */
export const fight_settings = settingsCard('fight');
