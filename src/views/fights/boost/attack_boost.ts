import { leftOf } from '../../../app/loaded_player';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { type Choice, chooseAmount } from '../../../ui/chooser';
import { html } from '../../../ui/markup';

/** Asks how much stamina each attack shall spend. */
export function chooseStamina(value: number, { changed, done }: Pick<Choice, 'changed' | 'done'>): void {
  const { min, max } = framework.config<{ min: number; max: number }>('pvp_stamina.normal') || {
    min: 1,
    max: 1,
  };
  chooseAmount({
    id: 'pvp_attack_choice_container',
    title: QorLanguage.fetch('fight_response.attack_boost_upp'),
    about: html('pvp_battle_attack_choice_template', QorLanguage.extend('fight_response', {})),
    ids: { value: 'boss_stamina_select', done: 'bb_boss_attack_type_cancel' },
    value,
    range: { min, max: Math.min(max, leftOf('st')), step: 1 },
    changed,
    done,
  });
}
