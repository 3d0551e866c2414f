import type { Notifications } from '../../../contract/common';
import type { NewsResult } from '../../../contract/news';
import type { Count } from '../../../contract/values';
import { listOf } from '../../../plugins/given';
import type { TextOf, Words } from '../../../plugins/qor_language';
import { badgeText, integer } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';
import type { ResultBox, ResultRow } from '../../../ui/result_box';

export type Tab = 'social' | 'activity' | 'news';

/** The tabs from left to right, with their texts and the counts of what is new there. */
const TABS: [name: Tab, text: TextOf<'news'>, counter: keyof Notifications][] = [
  ['social', 'social_tab', 'feed_count'],
  ['activity', 'feed_tab', 'history_count'],
  ['news', 'news_tab', 'updates_count'],
];

export const tabRow = (shown: Tab, counts: Notifications, texts: Words<'news'>) =>
  TABS.map(([name, text, counter]) => ({
    name,
    title: texts[text],
    current: name === shown,
    count: name === shown ? 0 : badgeText(Math.max(0, integer(counts[counter]) ?? 0)),
  }));

/** What came of something that ended on the news. */
export function homeResult(response: NewsResult, texts: Words<'news'>): ResultBox {
  const { txn, msg, hp, dam, xp, cash, energy, stamina, inv_out } = response;
  const row = (
    value: Count | undefined,
    icon: string,
    look: ResultRow['look'],
    text = String(value),
  ): ResultRow[] => (value === undefined ? [] : [{ icon, look, text }]);
  return {
    color: trueLike(txn) ? 'green' : 'red',
    msg,
    rows: [
      ...row(hp, 'icon-heart-minus', 'lost', `${texts.hp_loss}${hp}`),
      ...row(dam, 'icon-crossed-swords', 'gained', `${dam} ${texts.dam}`),
      ...row(xp, 'currency-xp', 'gained'),
      ...row(cash, 'currency-cash', 'gained'),
      ...row(energy, 'icon-electric', 'quiet'),
      ...row(stamina, 'icon-fist', 'quiet'),
      ...listOf(inv_out).flatMap(({ name, qty }) => row(qty, 'icon-backpack', 'gained', `${name} x ${qty}`)),
    ],
  };
}
