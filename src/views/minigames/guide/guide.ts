import { integer } from '../../../ui/numbers';
import type { Winnings, WonItem } from '../minigame';
import { gains, things } from '../winnings';

interface Passage {
  title?: string;
  /** The server's own markup. */
  body?: string;
}

type Topic = 'clear_payout' | 'single_payout' | 'ammo' | 'store' | 'friend_help';
type Help = Partial<Record<'intro' | 'intro_2' | 'intro2' | Topic, Passage>>;

/** Some games send the rules along with their payouts. */
export type HelpAnswer = Help & { help?: Help };

type Payout = Winnings & { payout_percent?: number | string };

export interface PayoutAnswer {
  /** Things with what comes along with each, or a list of bonuses. */
  clear_payout?: { items?: (WonItem & Winnings)[] } | Winnings[];
  /** A list for each wager, the highest first, where a game has wagers. */
  single_payout?: Payout[] | Payout[][];
}

export interface FeedAnswer {
  feed_items?: { text: string }[];
}

const TOPICS: Topic[] = ['clear_payout', 'single_payout', 'ammo', 'store', 'friend_help'];

export function passages(answer: HelpAnswer) {
  const help = answer.help ?? answer;
  const { intro } = help;
  const more = help.intro_2 ?? help.intro2;
  return [
    ...(intro ? [{ name: 'intro', title: intro.title, body: intro.body, more: more?.body }] : []),
    ...TOPICS.flatMap((name) => (help[name]?.title ? [{ name, ...help[name] }] : [])),
  ];
}

export const bonuses = ({ clear_payout }: PayoutAnswer) =>
  (Array.isArray(clear_payout)
    ? clear_payout
    : (clear_payout?.items ?? []).map(({ xp, cash, ...item }): Winnings => ({ xp, cash, item }))
  ).map((bonus) => ({ rows: gains(bonus), things: things(bonus) }));

const isByWager = (payouts: Payout[] | Payout[][]): payouts is Payout[][] => Array.isArray(payouts[0]);

/** What single turns may bring, by the place of the wager in the server's list. */
export function payoutLists({ single_payout }: PayoutAnswer) {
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
export function feedRows({ feed_items = [] }: FeedAnswer) {
  return feed_items.map(({ text }) => {
    const colon = text.indexOf(':');
    return colon < 0 ? { title: text } : { title: text.slice(0, colon), words: text.slice(colon + 1).trim() };
  });
}
