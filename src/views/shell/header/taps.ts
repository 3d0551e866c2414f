import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { revertContext } from '../../../app/controller/contexts';
import { playSoundEffect } from '../../../app/controller/sounds';
import { openScreen } from '../../../app/open_screen';
import { framework } from '../../../plugins/framework';
import { openCard } from '../../../ui/cards';
import { openPanel, type PanelKey } from '../../../ui/panel';
import { findView, standingView } from '../../../ui/registered';
import { openStorePage } from '../../../ui/store_page';

const log = (target: string): void => logAnalyticsEvent('header', { target });

/** Newcomers are led by the hand: most of the header waits until the tutorial is over. */
const afterTutorial = (run: () => void) => (): void => {
  const user = framework.fetchObject('user');
  if (user && !user.isInFtue()) run();
};

const refill = (panel: PanelKey, target?: string) =>
  afterTutorial(() => {
    if (target) log(target);
    openPanel(panel);
  });

/** Other screens call this one too, as their own way back. */
export function goBack(): false {
  log('back');
  revertContext();
  playSoundEffect('button_close_back');
  return false;
}

const showAlerts = afterTutorial(() => openScreen('game_alerts_view'));

export function openAlerts(): false {
  log('alerts');
  showAlerts();
  return false;
}

export function openSkills(): false {
  log('skills');
  openCard('skills');
  return false;
}

export const openBank = afterTutorial(() => openCard('bank'));

const openProfile = afterTutorial(() => {
  const footer = standingView('footer');
  if (footer) footer.navProfile();
});

const toggleQuickMenu = afterTutorial(() => {
  findView('quick_menu_view').toggle();
});

const openGoals = (): void => {
  openScreen('goals_view', { req_id: 'HeaderView.dailyGoals' });
};

function openCreditVault(): void {
  findView('shop_sub_view').showCreditVault();
}

export const headerTaps = {
  'click #header_back': goBack,
  'click #app_title': toggleQuickMenu,
  'click #quick_menu_arrow': toggleQuickMenu,
  'click #header_alerts': openAlerts,

  'click .user-skill-action': openProfile,
  'click #bb_header_heal': refill('health_panel_view', 'heal'),
  'click #bb_header_energy': refill('energy_panel_view', 'energy'),
  'click #bb_header_stamina': refill('stamina_panel_view', 'stamina'),
  'click #hoard_header_button': refill('hoard_panel_view'),
  'click #header_credit_vault': openCreditVault,
  'click .bb_daily_reward_icon': openGoals,

  'click .header_upgrade_warning': () => {
    log('upgrade');
    openStorePage();
  },
  'click .header_nps_warning_warning': () => openPanel('nps_view', {}, { container_style: 'panel-inset' }),
  'click .header_warning_message': () => openCard('warning_modal'),
  'click .header_unsecured_acct_warning': () => openScreen('server_settings_view'),
};
