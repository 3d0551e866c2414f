import type { UserFields } from '../../../app/models/user_fields';
import type { Skills } from '../../../contract/player';
import type { Count } from '../../../contract/values';
import { listOf } from '../../../plugins/given';
import type { Words } from '../../../plugins/qor_language';
import { ATTRIBUTES, type Attribute } from './allocation';

/** The field of the player's record that each row shows. */
export const SHOWN = {
  en: 'en_max',
  st: 'st_max',
  hp: 'hp_max',
  att: 'att',
  def: 'def',
} as const satisfies Record<Attribute, keyof UserFields>;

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
  value?: Count;
  dimmed: boolean;
  highlight: boolean;
  is_health: boolean;
  buttons: { id: string; attribute: Attribute; points: number; disabled: boolean }[];
}

/** The five attributes, each with its two buttons: a small step and a large one. */
export function skillRows(
  skills: Skills,
  player: Partial<UserFields>,
  { texts, guided, highlight }: Setting,
) {
  const row = (id: Attribute): Row => ({
    id,
    icon: ICONS[id],
    name: texts[id],
    copy: texts[`${id}_copy`],
    value: player[SHOWN[id]],
    dimmed: guided !== undefined && guided !== id,
    highlight: highlight && !['en', 'st'].includes(id),
    is_health: id === 'hp',
    buttons: listOf(skills[`${id}_action`]).map((button) => {
      const small = button.type.endsWith('min');
      const lesson = guided === id && small;
      return {
        id: `skill-${button.type}${lesson ? '-ftue' : ''}-action`,
        attribute: id,
        points: small ? 1 : 5,
        disabled: Boolean(button.disabled) || (guided !== undefined && !lesson),
      };
    }),
  });
  const open = (['hp', 'att', 'def'] as const).some((id) => skills[`${id}_unlocked`]);
  return { rows: ATTRIBUTES.map(row), locked: !open };
}
