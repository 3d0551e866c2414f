import { formatNumber } from '../../../app/controller/format';
import type { MatchResult } from '../../../contract/royale';
import { integer } from '../../../ui/numbers';

export function ordinalSuffix(rank: number): string {
  if (Math.floor(rank / 10) % 10 === 1) return 'th';
  return ['th', 'st', 'nd', 'rd'][rank % 10] ?? 'th';
}

const LOOKS = ['defeat', 'placed'];

/** What the server leaves out isn't shown. */
export function resultPage({ player_stats, payout_result = {} }: Partial<MatchResult>, closes: boolean) {
  const { rank = 0, placed, player_kills, pinata_kills } = player_stats ?? {};
  const { ranked_fp, xp_payout, ranked_items: item, lootchests: cases } = payout_result;
  const look = rank === 1 ? 'winner' : (LOOKS[Number(placed)] ?? false);
  const lc_reward = cases?.result === true && { src: cases.image, name: cases.name, qty: cases.quantity };
  return {
    look,
    winner: look === 'winner',
    placed: look === 'placed',
    defeat: look === 'defeat',
    rank,
    suffix: ordinalSuffix(rank),
    stats: player_stats && { kills: player_kills ?? 0, pinatas: pinata_kills ?? 0 },
    fp: ranked_fp?.result === true && ranked_fp.quantity,
    xp: (integer(xp_payout) ?? 0) > 0 && formatNumber(xp_payout, { truncate: false, comma_split: true }),
    item_reward: item?.result === true && {
      src: item.image,
      name: item.name,
      att: item.attack,
      def: item.defense,
    },
    lc_reward,
    close_button: closes,
    /** The best two have nobody left to watch. */
    to_board: !closes && rank > 0 && rank <= 2,
    to_watch: !closes && !(rank > 0 && rank <= 2),
    to_cases: !closes && Boolean(lc_reward),
    to_next: !closes,
    has_tip: closes || !lc_reward,
  };
}
