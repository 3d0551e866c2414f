import type { Words } from '../../../plugins/qor_language';
import type { AnyRecord } from '../../../plugins/record';
import { ATTRIBUTES, type Attribute } from './allocation';

/** Whether the points went to where they help. */
export interface SkillBalance {
  low_fight?: unknown;
  low_hp?: unknown;
}

/** The field of the player's record that each row shows. */
export const SHOWN: Record<Attribute, string> = {
  en: 'en_max',
  st: 'st_max',
  hp: 'hp_max',
  att: 'att',
  def: 'def',
};

const ICONS: Record<Attribute, string> = {
  en: 'icon-electric',
  st: 'icon-fist',
  hp: 'icon-heart-plus',
  att: 'icon-battle-axe',
  def: 'icon-shield',
};

interface Setting {
  texts: Words<'skill_alert'>;
  /** The one attribute that the tutorial is about. */
  guided?: Attribute;
  /** The fight skills have just opened. */
  highlight: boolean;
}

interface Row {
  id: Attribute;
  icon: string;
  name?: string;
  copy?: string;
  value: unknown;
  dimmed: boolean;
  highlight: boolean;
  is_health: boolean;
  buttons: { id: string; attribute: Attribute; points: number; disabled: boolean }[];
}

/** The five attributes, each with its two buttons: a small step and a large one. */
export function skillRows(skills: AnyRecord, player: AnyRecord, { texts, guided, highlight }: Setting) {
  const row = (id: Attribute): Row => ({
    id,
    icon: ICONS[id],
    name: texts[id],
    copy: texts[`${id}_copy`],
    value: player[SHOWN[id]],
    dimmed: guided !== undefined && guided !== id,
    highlight: highlight && !['en', 'st'].includes(id),
    is_health: id === 'hp',
    buttons: (skills[`${id}_action`] ?? []).map((button: AnyRecord) => {
      const small = String(button.type).endsWith('min');
      const lesson = guided === id && small;
      return {
        id: `skill-${button.type}${lesson ? '-ftue' : ''}-action`,
        attribute: id,
        points: small ? 1 : 5,
        disabled: Boolean(button.disabled) || (guided !== undefined && !lesson),
      };
    }),
  });
  const open = ['hp', 'att', 'def'].some((id) => skills[`${id}_unlocked`] === true);
  return { rows: ATTRIBUTES.map(row), locked: !open };
}
