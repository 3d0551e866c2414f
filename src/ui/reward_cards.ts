import type { List } from '../contract/values';
import { listOf } from '../plugins/given';
import { QorLanguage } from '../plugins/qor_language';
import { byId } from './dom';
import { html, type Markup } from './markup';
import { type ItemRecord, itemReward, type Reward } from './rewards';

interface SentCard {
  data?: ItemRecord;
  card_back?: string;
}

/** The cards that an answer brings. Undefined when there is none to turn over, or one of them is empty. */
export function readCards(cards: List<SentCard> | undefined) {
  const sent = listOf(cards);
  if (sent.length === 0 || !sent.every((card) => card.data)) return undefined;
  return sent.map(({ data, card_back }) => ({ ...itemReward(data!), card_back }));
}

/** More than fit beside each other. */
const MANY = 2;

/**
 * Rewards as cards that lie face down until somebody turns them over. `id` begins the names of their strip and of its
 * dots, and `tap` is the class that carries a card's own tap.
 */
export function faceDown(
  id: string,
  tap: string,
  rewards: (Reward & { card_back?: string })[],
  glows = false,
): Markup {
  const cards = rewards.map((reward, idx) => ({
    ...reward,
    idx,
    has_strength: reward.attack !== undefined,
  }));
  const many = rewards.length > MANY;
  return html('reward_cards_template', QorLanguage.extend('reward_cards', { id, tap, cards, many, glows }));
}

/** Their faces are for everybody now, also for those who hear the page. */
export function turnOver(cards: Iterable<Element>): void {
  for (const card of cards) {
    card.classList.add('flipped');
    card.classList.remove('ftue-yellow-glow-highlight');
    card.removeAttribute('aria-label');
  }
}

/** Dots below the cards tell which of them the player sees. */
export function followCards(id: string): void {
  const strip = byId(`${id}_cards`);
  const dots = [...(byId(`${id}_dots`)?.children ?? [])];
  if (!strip || dots.length === 0) return;
  const mark = () => {
    const way = strip.scrollWidth - strip.clientWidth;
    const shown = way > 0 ? Math.round((strip.scrollLeft / way) * (dots.length - 1)) : 0;
    for (const [index, dot] of dots.entries()) {
      dot.classList.toggle('bg-loot-chest-circle-empty', index !== shown);
    }
  };
  strip.addEventListener('scroll', mark, { passive: true });
  mark();
}
