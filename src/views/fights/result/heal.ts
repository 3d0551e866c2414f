import { playerField } from '../../../app/loaded_player';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { act } from '../../../ui/action';
import { clean, html, htmlWith, type Markup } from '../../../ui/markup';
import { serverError, trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { picture } from '../../../ui/picture';

const part = htmlWith('inline_card');

/** What the medic asks for; nothing when the answer was lost. */
export async function healPanel(): Promise<Markup | undefined> {
  const reply = await framework.ask('do_get_heal_cost/', {
    req_id: 'BattleResponseView.renderHealPanel',
    dont_track: true,
    waits: true,
  });
  if (reply.state !== 'answered') return undefined;
  const { formatted_cost, canPHeal, formatted_p_cost, medic_enabled } = reply.answer;
  const panel = {
    title: QorLanguage.fetch('inline_card.out_of_health'),
    icon: picture('health'),
    copy: QorLanguage.fetch('inline_card.insufficent_health'),
    action: true,
    heal_cost: formatted_cost,
    p_heal_cost: canPHeal && formatted_p_cost,
    medic_enabled,
  };
  return part('panel_heal_template', panel);
}

/** Pays the medic. Gives what to show instead when that was refused. */
export async function heal(
  button: HTMLElement,
  power: boolean,
  who = 'BattleResponseView',
): Promise<Markup | undefined> {
  const code = playerField('hp_code') || '';
  const done = await act(button, power ? path('do_heal_user', code, 1) : path('do_heal_user', code), {
    req_id: `${who}.${power ? 'powerHeal' : 'heal'}`,
    success: ['response.txn', trueLike],
  });
  // Nothing is said of how it went: the header shows it.
  if (!done?.record) return undefined;
  if (done.success) {
    framework.notify('health_earned', 'app_user');
    framework.notify('health_purchased', 'app_user');
    return undefined;
  }
  const diff = done.record?.diff;
  const short = diff && html('more_cash_heal_template', QorLanguage.extend('fight_response', { diff }));
  const panel = {
    title: QorLanguage.fetch(short ? 'shop.money_error' : 'fight_response.no_heal'),
    icon: picture(short ? 'cash' : 'health'),
    copy: short || clean(done.message || serverError()),
    action: undefined,
    medic_enabled: false,
  };
  return part('panel_heal_template', panel);
}
