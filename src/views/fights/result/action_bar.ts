import type { Count } from '../../../contract/values';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { drawChanged, htmlWith } from '../../../ui/markup';
import type { FightOutcome } from './outcome';

const part = htmlWith('fight_response');

/** What the big button does. `none`: there is nothing more to do here. */
export type Action = 'attack' | 'stamina' | 'heal' | 'none';

const BUTTONS: Record<Action, { id: string; text: TextOf<'fight_response'> }> = {
  attack: { id: 'bb_fight_attack_again', text: 'attack' },
  stamina: { id: 'bb_fight_buy_stamina', text: 'buy_stamina' },
  heal: { id: 'bb_fight_heal_user', text: 'heal' },
  none: { id: 'bb_fight_disabled_button', text: 'attack' },
};

/** `told`: the refusal has said why. */
export function actionAfter(
  { battle, invalid, def_dead, undead, blocked, heal_user, buy_stamina }: FightOutcome,
  told: boolean,
): Action {
  if (heal_user) return 'heal';
  if (buy_stamina) return 'stamina';
  if (battle) return invalid || (def_dead && !undead) ? 'none' : 'attack';
  return blocked || told ? 'attack' : 'none';
}

interface Others {
  target_id?: Count;
  /** Missing where somebody else can't be attacked from here. */
  random?: { possible: boolean };
}

/** A key that stays the same isn't drawn anew: the next tap may be on its way there. */
export function drawActions(action: Action, { target_id, random }: Others): void {
  const { id, text } = BUTTONS[action];
  const main = {
    id,
    target_id,
    label: QorLanguage.fetch(`fight_response.${text}`),
    inert: action === 'none',
  };
  const bar = part('fight_buttons_container_template', { random: Boolean(random) });
  drawChanged('battle_response_buttons', bar);
  if (random) {
    const button = part('fight_random_attack_button_template', random);
    drawChanged('fight_response_random_button_container', button);
  }
  drawChanged('fight_response_action_button_container', part('fight_action_button_template', main));
}

/** One button and no other way on. */
export function drawContinue(id: 'bb_fight_continue' | 'bb_advance_ftue'): void {
  drawChanged('battle_response_buttons', part('fight_continue_template', { id }));
}
