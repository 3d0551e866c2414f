import { playerField } from '../../../app/loaded_player';
import type { Boss } from '../../../contract/bosses';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { type Choice, chooseAmount, type Range } from '../../../ui/chooser';
import { type Weapon, weapon } from '../battle/weapon';
import type { AttackType } from '../boss';
import { part } from '../texts';
import { firstChoice, healRange, staminaRange } from './range';

const KINDS = ['normal', 'power'] as const;

/** The most, or what is left, that the player has of something. */
export const held = (attribute: 'st' | 'st_max' | 'en_max'): number => Number(playerField(attribute));

/** What the player's next attack or heal is made of. */
export class Loadout {
  /** Chosen once, it stays for the next boss. */
  attack_type: AttackType = 'normal';
  stamina = 1;
  energy = 0;
  private boss!: Boss;

  begin(boss: Boss): void {
    this.boss = boss;
    this.energy = firstChoice(healRange(boss, held('en_max')), boss.energy?.last_heal);
    this.choose(this.kinds().includes(this.attack_type) ? this.attack_type : 'normal');
  }

  get weapon(): Weapon {
    return weapon(this.boss, this.attack_type);
  }

  chooseAttack(done: () => void): void {
    const { boss } = this;
    const kinds = this.kinds().map((kind) => ({
      ...weapon(boss, kind),
      kind,
      range: shownRange(this.range(kind)),
      chosen: kind === this.attack_type,
    }));
    chooseAmount({
      id: 'boss_attack_choice_container',
      title: QorLanguage.fetch('boss.choose_attack'),
      about: part('boss_battle_attack_choice_template', { kinds }),
      ids: { value: 'boss_stamina_select', done: 'bb_boss_attack_type_cancel' },
      ...this.choose(this.attack_type),
      changed: (stamina) => {
        this.stamina = stamina;
        const last = { last_normal: false, last_power: false, [`last_${this.attack_type}`]: stamina };
        if (boss.stamina) Object.assign(boss.stamina, last);
      },
      kind: (kind) => this.choose(kind as AttackType),
      done,
    });
  }

  chooseHeal(done: () => void): void {
    const { boss } = this;
    const range = healRange(boss, held('en_max'));
    chooseAmount({
      id: 'boss_heal_choice_container',
      title: QorLanguage.fetch('boss.set_heal'),
      about: part('raid_boss_heal_choice_template', { range: shownRange(range) }),
      ids: { value: 'raid_boss_energy_select', done: 'bb_boss_select_heal' },
      value: this.energy,
      range,
      changed: (energy) => {
        this.energy = energy;
        if (boss.energy) boss.energy.last_heal = energy;
      },
      done,
    });
  }

  private choose(kind: AttackType): Pick<Choice, 'value' | 'range'> {
    const range = this.range(kind);
    this.attack_type = kind;
    this.stamina = firstChoice(range, this.boss.stamina?.[`last_${kind}`]);
    return { value: this.stamina, range };
  }

  /** Nobody is shown an attack that they can never make. */
  private kinds(): AttackType[] {
    return KINDS.filter((kind) => kind === 'normal' || least(kind) <= held('st_max'));
  }

  private range(kind: AttackType): Range {
    const limits = { least: { normal: least('normal'), power: least('power') }, held: held('st_max') };
    return staminaRange(this.boss, kind, limits);
  }
}

const least = (kind: AttackType): number => Number(framework.config(`boss_stamina.${kind}.min`));

const shownRange = ({ min, max }: Range) => ({ min, more: max > min && { max } });
