/*
 * Gathers the full-screen kinds in one record, keyed by the names that showCard takes, such as
 * 'update'. The modal here comes from notices and is not the inline card of the same name.
 */
import { confirm_app_exit } from './confirm_app_exit';
import { connectionCards } from './connection';
import { ftue_unlock } from './ftue_unlock';
import { incentivised_install } from './incentivised_install';
import { install_ios_app } from './install_ios_app';
import { new_inventory } from './new_inventory';
import { facebook_login_failure, group_chat_url_copy, modal, user_id_copy } from './notices';
import { update } from './update';

export const fullScreenCards = {
  ...connectionCards,
  confirm_app_exit,
  facebook_login_failure,
  ftue_unlock,
  group_chat_url_copy,
  incentivised_install,
  install_ios_app,
  modal,
  new_inventory,
  update,
  user_id_copy,
};
