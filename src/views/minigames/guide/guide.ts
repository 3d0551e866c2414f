import type { AnswerTo } from '../../../contract';
import type { GameRules, SinglePayout, Winnings } from '../../../contract/minigames';
import { listOf } from '../../../plugins/given';
import { integer } from '../../../ui/numbers';
import { gains, things } from '../winnings';

type Rules = GameRules & Partial<Record<'intro_2' | 'intro2', { body: string }>>;
type Payouts = AnswerTo<'do_minigame_payoutlist_help'> | AnswerTo<'do_minigame_payoutlist_shooter'>;

const TOPICS = ['clear_payout', 'single_payout', 'ammo', 'store', 'friend_help'] as const;

/** Some games send the rules along with their payouts. */
export function passages(answer: Rules | { help?: Rules }) {
  const help = 'intro' in answer ? answer : answer.help;
  if (!help) return [];
  const more = (help.intro_2 ?? help.intro2)?.body;
  return [
    { name: 'intro', ...help.intro, more },
    ...TOPICS.flatMap((name) => (help[name] ? [{ name, ...help[name] }] : [])),
  ];
}

export const bonuses = ({ clear_payout }: Pick<Payouts, 'clear_payout'>) =>
  (Array.isArray(clear_payout)
    ? clear_payout
    : listOf(clear_payout?.items).map(
        ({ xp, cash, points, ...item }): Winnings => ({ xp, cash, points, item }),
      )
  ).map((bonus) => ({ rows: gains(bonus), things: things(bonus) }));

const isByWager = (payouts: SinglePayout[] | SinglePayout[][]): payouts is SinglePayout[][] =>
  Array.isArray(payouts[0]);

/** What single turns may bring, by the place of the wager in the server's list. */
export function payoutLists({ single_payout }: Pick<Payouts, 'single_payout'>) {
  const payouts = Array.isArray(single_payout) ? single_payout : [];
  return (isByWager(payouts) ? payouts : [payouts]).map((list) =>
    list.map((payout) => ({
      percent: integer(payout.payout_percent),
      rows: gains(payout),
      things: things(payout),
    })),
  );
}

/** "Door 7: +8 XP": what it's about, and the words. Only the first colon divides. */
export function feedRows({ feed_items }: AnswerTo<'do_minigame_feed'>) {
  return listOf(feed_items).map((item) => {
    const text = item.text.replaceAll('&nbsp;', ' ');
    const colon = text.indexOf(':');
    return colon < 0 ? { title: text } : { title: text.slice(0, colon), words: text.slice(colon + 1).trim() };
  });
}
