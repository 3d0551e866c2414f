import { renderSocialLink } from '../../../app/controller/links';
import { linkedText } from '../../../app/game_links/link_markup';
import type { Feed, LinkedWords, FeedEntry as Told } from '../../../contract/news';
import { listOf } from '../../../plugins/given';
import type { TextOf, Words } from '../../../plugins/qor_language';
import type { Markup } from '../../../ui/markup';
import { trueLike, withFlags } from '../../../ui/outcome';
import { ageOf } from '../seen';

/** An entry as the page keeps it. */
export interface FeedEntry extends Told {
  /** Why the player's help was turned down. */
  refused?: string;
}

/** Names an entry on the page, and among the offers that were taken. */
export const uniqueName = ({ u_id, ts, type }: FeedEntry): string => `${u_id}_${ts}_${type}`;

/** What the button of an entry says, and its colour. Taps that only lead somewhere have the arrow alone. */
const BUTTONS: Record<string, [text: TextOf<'social'>, face: string]> = {
  boost: ['use', 'green-button'],
  'request-boost': ['send', 'yellow-button'],
  'gift-send': ['send', 'yellow-button'],
  'gift-wishlist-send': ['choose', 'yellow-button'],
  'quest-help': ['help', 'yellow-button'],
  'punch-help': ['help', 'yellow-button'],
  'minigame-help': ['help', 'yellow-button'],
  'contract-help': ['join', 'yellow-button'],
  'attack-help': ['fight', 'red-button'],
  'attack-user': ['fight', 'red-button'],
  'boss-view': ['fight', 'red-button'],
};

export function feedRow(entry: FeedEntry, index: number, texts: Words<'social'>) {
  const { type = '', act, msg = '' } = entry;
  const sells = trueLike(entry.us_link);
  const used = trueLike(act?.disabled);
  const open = sells || Boolean(type && act && !used);
  const [text, face] = (open && BUTTONS[type]) || [];
  return {
    ...withFlags(entry, 'display_faction'),
    index,
    uniq: uniqueName(entry),
    used,
    open,
    label: text && texts[text],
    face,
    leads: open && !text && (sells || trueLike(act?.link)),
    words: wordsOf(msg),
    age: ageOf(entry.ts),
  };
}

const wordsOf = (msg: string | LinkedWords): Markup =>
  typeof msg === 'string' ? linkedText(msg) : renderSocialLink(msg);

/** How the server says that nothing of a kind has happened. */
const EMPTY = 'Your Feed is currently empty.';

export function entriesOf({ social }: Partial<Feed>): FeedEntry[] {
  const entries = listOf(social);
  return entries[0]?.msg === EMPTY ? [] : entries;
}
