import type { Hand } from '../../../contract/minigames';
import type { ResultBox } from '../../../ui/result_box';
import { rewardTiles } from '../../../ui/rewards';
import { gains, things, together } from '../winnings';
import { type Bet, type HandResult, relationOf, resultOf } from './hand';
import { text } from './texts';

const LOOKS: Record<HandResult, { look: string; color: string }> = {
  win: { look: 'gained', color: 'green' },
  lose: { look: 'lost', color: 'red' },
  draw: { look: 'news', color: 'yellow' },
};

/** Stamped across the cards. */
export function banner(answer: Hand, bet: Bet): { words: string; look: string } {
  const result = resultOf(answer);
  const words = result === 'draw' ? text('banner_draw') : `${text(bet)} ${text(`banner_${result}`)}`;
  return { words, look: LOOKS[result].look };
}

export function outcomeOf(answer: Hand, bet: Bet, wager: number, name: string): ResultBox {
  const { payout, complete } = answer;
  const result = resultOf(answer);
  const { color } = LOOKS[result];
  if (complete?.response_message) {
    const won = together(payout?.response_array, complete.response_message);
    const msg = `${text('clear_resp')} ${text('congrats_clear')} ${name}!`;
    return { color, msg, rows: gains(won), content: rewardTiles(things(won)) };
  }
  const msg = `${text(`${result}_resp`)}${result === 'draw' ? '' : ` ${text(relationOf(bet, result))}`}.`;
  const chips = { icon: 'icon-token', text: `-${wager} ${text('chips')}`, look: 'lost' as const };
  if (result === 'win') {
    return {
      color,
      msg: `${msg} ${text('single_hit')}`,
      rows: [...gains(payout?.response_array ?? {}), chips],
    };
  }
  return { color, msg, rows: result === 'lose' ? [chips] : [] };
}
