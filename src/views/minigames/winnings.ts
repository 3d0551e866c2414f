import { commaSplitNumber } from '../../app/controller/format';
import type { Winnings, WonItem } from '../../contract/minigames';
import type { Count } from '../../contract/values';
import { listOf } from '../../plugins/given';
import { QorLanguage } from '../../plugins/qor_language';
import { figure, sum } from '../../ui/numbers';
import type { ResultRow } from '../../ui/result_box';
import { itemReward, type Reward } from '../../ui/rewards';

function gained(icon: string, amount?: Count | false, unit = ''): ResultRow[] {
  const count = figure(amount) ?? 0;
  return count > 0 ? [{ icon, text: `+${commaSplitNumber(Math.floor(count))}${unit}`, look: 'gained' }] : [];
}

/** What was won, but for things: those have pictures. */
export const gains = ({ xp, cash, points, fps }: Winnings): ResultRow[] => [
  ...gained('currency-cash', cash),
  ...gained('currency-xp', xp, ' XP'),
  ...gained('currency-credit', points || fps, ` ${QorLanguage.fetch('global.credit')}`),
];

/** The last turn of a round brings its own, and the bonus on top. */
export const together = (turn: Winnings = {}, bonus: Winnings = {}): Winnings => ({
  xp: sum(turn.xp, bonus.xp),
  cash: sum(turn.cash, bonus.cash),
  points: sum(turn.points || turn.fps, bonus.points || bonus.fps),
  items: [...thingsOf(turn), ...thingsOf(bonus)],
});

const thingsOf = ({ item, items }: Winnings): WonItem[] => [...(item ? [item] : []), ...listOf(items)];

export const things = (won: Winnings): Reward[] =>
  thingsOf(won).map(({ name, simple_name, src = '', cdn_url = '', ...item }) =>
    itemReward({ ...item, name: simple_name ?? name, src: cdn_url + src }),
  );
