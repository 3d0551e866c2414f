/*
 * Gathers the squad's views and cards under the names they are asked for by. A view takes two
 * entries: its class in `squadClasses`, and in `squadViews` the name, pointing to that class by
 * its key.
 */
import { ClanView } from './clan_view';
import { HiredSquadView } from './hired/hired_squad_view';
import { hired_purchase } from './hired/offers';
import { hired_tip_modal } from './hired/tip_card';
import { hired_upgrade } from './hired/upgrade';
import { invite_input_code, invite_share_code } from './invites/code_cards';
import { InviteView } from './invites/invite_view';
import { collect_referral_reward, ReferralsView } from './referrals/referrals_view';
import { SquadView } from './top/squad_view';

export const squadClasses = { ClanView, HiredSquadView, InviteView, ReferralsView, SquadView };

export const squadViews = {
  clan_view: 'ClanView',
  hired_squad_view: 'HiredSquadView',
  invite_view: 'InviteView',
  referrals_view: 'ReferralsView',
  squad_view: 'SquadView',
} as const;

/**
 * The keys are the names passed to `openCard`, such as `hired_upgrade`.
 */
export const squadCards = {
  collect_referral_reward,
  hired_purchase,
  hired_tip_modal,
  hired_upgrade,
  invite_input_code,
  invite_share_code,
};
