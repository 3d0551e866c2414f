import { framework } from '../../../plugins/framework';
import { chooseAmount, type Range } from '../../../ui/chooser';
import { html } from '../../../ui/markup';
import { picture } from '../../../ui/picture';
import type { BaseWars } from './base_wars';
import { withTexts } from './region';

/** What an attack can spend. */
export const staminaRange = ({ mode }: BaseWars): Range => ({
  ...(framework.config<Pick<Range, 'min' | 'max'>>(mode.stamina) || { min: 1, max: 1 }),
  step: 1,
});

/** Asks what the next attacks shall spend. Each step counts at once. The note says why it comes up by itself. */
export function chooseStamina(war: BaseWars, note = ''): void {
  const { key } = war.mode;
  const range = staminaRange(war);
  const page = { ...range, note, src: picture('power_attack') };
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
    range,
    changed: (chosen) => {
      war.stamina = chosen;
      war.footer.showStamina();
    },
    ...war.aboutStamina(),
  });
}
