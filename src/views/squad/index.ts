import { ClanView } from './clan_view';
import { HiredSquadView } from './hired/hired_squad_view';
import { hired_purchase } from './hired/offers';
import { hired_tip_modal } from './hired/tip_card';
import { hired_upgrade } from './hired/upgrade';
import { invite_input_code, invite_share_code } from './invites/code_cards';
import { InviteView } from './invites/invite_view';

export const squadClasses = { ClanView, HiredSquadView, InviteView };

export const squadViews = {
  clan_view: 'ClanView',
  hired_squad_view: 'HiredSquadView',
  invite_view: 'InviteView',
} as const;

export const squadCards = {
  hired_purchase,
  hired_tip_modal,
  hired_upgrade,
  invite_input_code,
  invite_share_code,
};
