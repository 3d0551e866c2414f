import { FactionActivityView } from './activity/faction_activity_view';
import {
  faction_auto_accept_confirm,
  faction_remove_member_confirmation_modal,
  faction_requests_modal,
} from './cards/cards';
import { FactionView } from './faction_view';
import { FactionCreateView } from './form/faction_create_view';
import { FactionListView } from './list/faction_list_view';
import { FactionMembersView } from './members/faction_members_view';
import { FactionConfirmationPanelView } from './panels/faction_confirmation_panel_view';
import { FactionKickMemberPanelView } from './panels/faction_kick_member_panel_view';
import { FactionProfileView } from './profile/faction_profile_view';
import { FactionSettingsView } from './settings/faction_settings_view';

export const factionClasses = {
  FactionActivityView,
  FactionConfirmationPanelView,
  FactionCreateView,
  FactionKickMemberPanelView,
  FactionListView,
  FactionMembersView,
  FactionProfileView,
  FactionSettingsView,
  FactionView,
};
export const factionViews = {
  faction_activity_view: 'FactionActivityView',
  faction_confirm_panel_view: 'FactionConfirmationPanelView',
  faction_create_view: 'FactionCreateView',
  faction_kick_member_panel_view: 'FactionKickMemberPanelView',
  faction_list_view: 'FactionListView',
  faction_members_view: 'FactionMembersView',
  faction_profile_view: 'FactionProfileView',
  faction_settings_view: 'FactionSettingsView',
  faction_view: 'FactionView',
} as const;
export const factionCards = {
  faction_auto_accept_confirm,
  faction_remove_member_confirmation_modal,
  faction_requests_modal,
};
