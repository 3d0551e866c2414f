import { resetSoftContext } from '../../../app/controller/contexts';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { closeOnBack } from '../../../ui/back_button';
import { byId, setText } from '../../../ui/dom';
import { drawFirst, html } from '../../../ui/markup';

/** Players of this level may spend more than one point of stamina on an attack. */
const FROM_LEVEL = 75;

export function hasAttackBoost(): boolean {
  const user = framework.fetchObject('user');
  return Number(user && user.get('lvl')) >= FROM_LEVEL;
}

export const chooseStamina = (stamina: number, choice: Omit<Choice, 'stamina'>): void =>
  framework.newView('AttackBoostView', { stamina, ...choice }).render();

interface Choice {
  stamina: number;
  /** Hears every step. */
  changed(stamina: number): void;
  done?(): void;
}

/** Asks how much stamina each attack shall spend. */
export class AttackBoostView extends QorView {
  override events: Taps<AttackBoostView> = {
    'click .bb_pvp_reduce_stamina': 'reduceStamina',
    'click .bb_pvp_increase_stamina': 'increaseStamina',
    'click #bb_boss_attack_type_cancel': 'closeAttackChooser',
  };

  private choice!: Choice;

  override postInit(choice: Choice): void {
    this.choice = choice;
  }

  override render(): void {
    const { stamina } = this.choice;
    const chooser = html(
      'pvp_battle_attack_choice_template',
      QorLanguage.extend('fight_response', { stamina }),
    );
    drawFirst('game_container', chooser);
    this.setElement('#pvp_attack_choice_container');
    closeOnBack('attack_boost_view', () => this.closeAttackChooser());
    this.drawSteps('st_max');
  }

  reduceStamina(): void {
    this.step(-1);
  }

  increaseStamina(): void {
    this.step(1);
  }

  closeAttackChooser(): void {
    resetSoftContext('attack_boost_view');
    const { done } = this.choice;
    this.clean();
    done?.();
  }

  private step(by: number): void {
    const next = this.choice.stamina + by;
    if (by > 0 ? this.isOutOfReach(next, 'st') : next < this.limit('min')) return;
    this.choice.stamina = next;
    this.choice.changed(next);
    setText('boss_stamina_select', next);
    this.drawSteps('st');
  }

  private drawSteps(attribute: 'st' | 'st_max'): void {
    const { stamina } = this.choice;
    const more = !this.isOutOfReach(stamina + 1, attribute);
    light('bb_pvp_reduce_stamina', stamina > this.limit('min'));
    light('bb_pvp_increase_stamina', more);
    // Its class is what makes it answer.
    byId('bb_pvp_increase_stamina')?.classList.toggle('bb_pvp_increase_stamina', more);
  }

  private isOutOfReach(stamina: number, attribute: 'st' | 'st_max'): boolean {
    const user = this.framework.fetchObject('user');
    return stamina > this.limit('max') || stamina > Number(user && user.get(attribute));
  }

  private limit(end: 'min' | 'max'): number {
    return Number(this.framework.config(`pvp_stamina.normal.${end}`));
  }
}

function light(id: string, lit: boolean): void {
  const face = byId(id)?.firstElementChild;
  face?.classList.toggle('blue-button', lit);
  face?.classList.toggle('grey-button', !lit);
}
