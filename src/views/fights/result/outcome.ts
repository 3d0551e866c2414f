import type { AttackAnswer } from '../../../app/fights';
import type { FightDetails } from '../../../contract/fights';
import type { Count, Flag } from '../../../contract/values';
import { some, told } from '../../../plugins/given';
import type { Words } from '../../../plugins/qor_language';

/** What the server's answer to an attack means for the screen. */
export interface FightOutcome {
  /** Two have fought. Otherwise the attack couldn't take place. */
  battle: boolean;
  win?: boolean;
  /** Fought, but in vain: the target was dead by then. */
  invalid: boolean;
  blocked: boolean;
  buy_stamina: boolean;
  heal_user: boolean;
  def_dead: boolean;
  att_dead: boolean;
  /** The target was dead before the fight. */
  undead: boolean;
  /** Somebody else can be attacked instead. */
  random: boolean;
  disable_target_attack: boolean;
}

interface Kind {
  is_hitlist: boolean;
  is_rival: boolean;
}

const isZero = (txn: Flag): boolean =>
  txn === 0 || txn === false || (typeof txn === 'string' && Number(txn) === 0);
const isOne = (txn: Flag): boolean => txn === true || Number(txn) === 1;

export function decideOutcome(answer: AttackAnswer, { is_hitlist, is_rival }: Kind): FightOutcome {
  const { response, atk_type } = answer;
  const { txn, action } = response;
  const introduced = answer.intro_active === true;
  const outcome: FightOutcome = {
    battle: false,
    invalid: false,
    blocked: false,
    buy_stamina: false,
    heal_user: false,
    def_dead: false,
    att_dead: false,
    undead: atk_type === 'attack_dead',
    random: false,
    disable_target_attack: Boolean(response.disable_target_attack),
  };
  const fought = (changes: Partial<FightOutcome>) =>
    Object.assign(outcome, { battle: true, att_dead: Boolean(response.att_dead), ...changes });

  if (action) {
    const { state } = action;
    const win = !isZero(txn) && txn !== 'false';
    if (state === 'offer-stamina') outcome.buy_stamina = true;
    if (state === 'heal-user') outcome.heal_user = true;
    if (state === 'attack') fought({ win, random: !response.att_dead && !win && !introduced });
    if (state === 'bounty-attack') fought({ win });
  } else if (txn === 'true' || isOne(txn)) {
    const def_dead = Boolean(response.def_dead);
    fought({ win: true, def_dead, random: !response.att_dead && def_dead && !introduced && !is_hitlist });
    outcome.disable_target_attack ||= def_dead;
  } else if (txn === 'false' || (isZero(txn) && (response.hitlist_cash !== undefined || response.def_dead))) {
    const invalid = txn !== 'false' && response.hitlist_cash === undefined;
    fought({ win: false, invalid, def_dead: Boolean(response.def_dead), random: !is_hitlist });
    outcome.disable_target_attack = true;
  } else {
    outcome.invalid = true;
    outcome.blocked = response.blocked === true;
    // A newcomer is sent to somebody else only where this one was out of reach.
    outcome.random = !is_hitlist && (!introduced || String(response.msg ?? '').includes('XP range'));
  }

  if (outcome.undead) {
    outcome.random = false;
    outcome.disable_target_attack = true;
  }
  if (is_rival) outcome.random = false;
  return outcome;
}

interface Comparison {
  id: string;
  /** Says who was ahead: a sign between the two sides, and the colour of their figures. */
  sign: 'equal' | 'won' | 'lost';
  left: Side;
  right: Side;
}

interface Side {
  value: Count;
  label: string;
  strength?: string;
}

/** What the fight was decided by, row by row: the player on the left, the opponent on the right. */
export function breakdown(
  { response, items }: AttackAnswer,
  texts: Words<'fight_response'>,
): { difference: string; stronger: boolean; rows: Comparison[] } | undefined {
  const details = some(response.details);
  if (!details) return undefined;
  // Some flags count by being there, whatever they say.
  const sign = (equal: keyof FightDetails, won: keyof FightDetails) =>
    details[equal] !== undefined ? 'equal' : details[won] ? 'won' : 'lost';
  const count = (side: 'user' | 'target') => Object.keys(told(items?.[side])).length;
  const difference = Number.parseFloat(String(details.total_strength_diff));
  return {
    difference: Number.isNaN(difference) ? String(details.total_strength_diff) : difference.toFixed(2),
    stronger: details.total_strength_win,
    rows: [
      {
        id: 'boost_result',
        sign: sign('boosts_equal', 'user_boost_win'),
        left: { value: `${details.user_attack_boost}%`, label: texts.attack_boost },
        right: { value: `${details.target_defense_boost}%`, label: texts.defense_boost },
      },
      {
        id: 'morvaine_result',
        sign: sign('generals_count_equal', 'user_generals_win'),
        left: { value: details.user_generals_count, label: texts.captains },
        right: { value: details.target_generals_count, label: texts.captains },
      },
      {
        id: 'fight_items_result',
        sign: sign('fight_items_strength_equal', 'user_fight_items_win'),
        left: {
          value: details.user_total_fight_items_count,
          label: texts.fight_items,
          strength: `Att: (${details.user_total_fight_items_strength})`,
        },
        right: {
          value: details.target_total_fight_items_count,
          label: texts.fight_items,
          strength: `Def: (${details.target_total_fight_items_strength})`,
        },
      },
      {
        id: 'armed_weapons_result',
        sign: sign('armed_strength_equal', 'user_armed_win'),
        left: {
          value: count('user'),
          label: texts.armed_weapons,
          strength: `Att: (${details.user_armed_strength})`,
        },
        right: {
          value: count('target'),
          label: texts.armed_weapons,
          strength: `Def: (${details.target_armed_strength})`,
        },
      },
    ],
  };
}
