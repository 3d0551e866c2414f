import { AchievementsView } from './achievements/achievements_view';
import { change_name } from './cards/change_name';
import { og_modal } from './cards/og_modal';
import { ProfileDropConfirmationPanelView } from './other/profile_drop_confirmation_panel_view';
import { ProfileModalView } from './other/profile_modal_view';
import { ProfileView } from './own/profile_view';
import { ToggleContractPanel } from './own/toggle_contract_panel_view';
import { SkillView } from './skills/skill_view';

export const profileClasses = {
  AchievementsView,
  ProfileDropConfirmationPanelView,
  ProfileModalView,
  ProfileView,
  SkillView,
  ToggleContractPanel,
};
export const profileViews = {
  achievements_view: 'AchievementsView',
  profile_drop_confirmation_panel_view: 'ProfileDropConfirmationPanelView',
  profile_modal: 'ProfileModalView',
  profile_view: 'ProfileView',
  skill_view: 'SkillView',
  toggle_contract_panel_view: 'ToggleContractPanel',
} as const;
export const profileCards = { change_name, og_modal };
