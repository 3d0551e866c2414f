import { framework } from '../../../plugins/framework';
import { chooseAmount, type Range } from '../../../ui/chooser';
import { html } from '../../../ui/markup';
import { picture } from '../../../ui/picture';
import type { BaseWars } from './base_wars';
import { withTexts } from './region';

/** Asks what the next attacks shall spend. Each step counts at once. The note says why it comes up by itself. */
export function chooseStamina(war: BaseWars, note = ''): void {
  const { key, stamina } = war.mode;
  const { min, max } = framework.config<Range>(stamina) || { min: 1, max: 1 };
  const page = { min, max, note, src: picture('power_attack') };
  chooseAmount({
    id: `${key}_attack_chooser_container`,
    title: war.text('choose_attack'),
    about: html('wars_attack_chooser_template', withTexts(key, page)),
    ids: {
      less: 'bb_wars_reduce_stamina',
      more: 'bb_wars_increase_stamina',
      value: 'wars_stamina_select',
      done: 'bb_wars_attack_select_cancel',
    },
    label: war.text('attack_chosen'),
    value: war.stamina,
    range: { min, max, step: 1 },
    changed: (chosen) => {
      war.stamina = chosen;
      war.footer.showStamina();
    },
    ...war.aboutStamina(),
  });
}
