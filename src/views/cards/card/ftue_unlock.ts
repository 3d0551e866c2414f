/*
 * Turns the unlocks on the player's record into a card of rows that may lead on to what was
 * opened. Closing the skill allocator starts it: the record is filtered, coop bosses are noted
 * under unlocked_bosses, the record is emptied, and the card is handed over as news with rows made
 * by describe. A tap on a row closes the card and follows the row's type through TYPES. The
 * entries have to be read before the record is emptied, since the rows are made from them later.
 */
import type { User } from '../../../app/models/user';
import { openScreen } from '../../../app/open_screen';
import type { Unlock } from '../../../contract/player';
import type { Count } from '../../../contract/values';
import { framework } from '../../../plugins/framework';
import { listOf } from '../../../plugins/given';
import { QorLanguage, type Token } from '../../../plugins/qor_language';
import type { CardKind } from '../../../ui/card_kind';
import { showCard } from '../../../ui/cards';
import { html } from '../../../ui/markup';
import { tellNews } from '../../../ui/news';
import { path } from '../../../ui/path';
import { pictureAt } from '../../../ui/picture';

interface UnlockRow extends Unlock {
  src?: string;
  sub_title?: string;
  icon?: string;
  /**
   * Value of the attribute named loc. The tap reads it back from the control's dataset, as ''
   * where there is none.
   */
  loc?: Count;
}

interface UnlockType {
  /**
   * A key of the dictionary, not the text itself; describe fetches the text.
   */
  sub_title?: Token;
  icon?: string;
  /** Leads to what was unlocked. */
  open?(location: string): unknown;
}

const TYPES: Record<string, UnlockType> = {
  location: {
    sub_title: 'card.new_location',
    open: (location) =>
      openScreen('quest_list_view', {
        path: path('do_location', location, 'quest'),
        req_id: 'CardView.gotoUnlockedFeature',
      }),
  },
  coop: {
    sub_title: 'card.new_coop_boss',
    icon: 'icon-daemon-skull',
    open: () => openScreen('boss_list_view', { path: 'load_bosses_new/coop' }),
  },
  world: {
    sub_title: 'card.new_world_boss',
    icon: 'icon-globe',
    open: () => openScreen('boss_list_view', { path: 'load_bosses_new/world' }),
  },
  minigame: {
    icon: 'icon-perspective-dice-six-faces-random',
    open() {
      openScreen('mini_game_view');
    },
  },
  feature: { sub_title: 'card.new_feature', icon: 'icon-padlock-open' },
};

/** A newer server opens other things too: their row leads nowhere. */
const typeOf = (type = ''): UnlockType => (Object.hasOwn(TYPES, type) ? TYPES[type]! : {});

const FEATURES: Record<string, Token> = {
  battle_arena: 'card.battle_arena',
  faction_wars: 'card.faction_wars',
};

/** What the new level has opened, with a way to each. */
export const ftue_unlock: CardKind<{ entries: UnlockRow[] }> = {
  analytics: 'card_ftue_unlock',
  place: 'top-114 bg-intro-card',
  outlasts_doubt: true,
  // With no entries this gives false, and the card closes instead of standing empty. That happens
  // when the filter in parseUnlockData leaves nothing.
  draw: ({ data }) =>
    data.entries.length > 0 && html('card_ftue_unlock_template', QorLanguage.extend('card', { ...data })),
  taps: {
    'click .bb_unlock'(card, { dataset: { type, loc = '' } }) {
      card.close();
      typeOf(type).open?.(loc);
    },
  },
  follows: {
    skill_allocator_closed() {
      const user = framework.fetchObject('user');
      const unlocks = user && user.get('unlocks');
      if (user && Array.isArray(unlocks) && unlocks.length > 0) parseUnlockData(user);
    },
  },
  lends: { parseUnlockData },
};

/** Shows what the player's record says is new, and takes it off the record. */
function parseUnlockData(user: User): void {
  const announced = framework.getObject<Count[]>('unlocked_bosses') || [];
  const entries = user
    .get('unlocks')!
    .filter(({ theme, bid }) => theme !== 'turfwar' && !(bid && announced.includes(bid)));
  // Coop bosses are announced once on a device, world bosses each time they come.
  const bosses = entries.flatMap(({ type, bid }) => (type === 'coop' && bid ? [bid] : []));
  // With 3 already announced, coop bosses 3 and 5 leave 5 to show, and [3, 5] is stored. World
  // bosses are not added here.
  if (bosses.length > 0) framework.writeObject('unlocked_bosses', [...announced, ...bosses]);
  framework.log('CardView :: Resetting Unlock Data');
  // The filter made a new array, so the entries outlive this reset, and the next closing of the
  // allocator doesn't tell them again.
  user.set('unlocks', []);
  tellNews(() => showCard('ftue_unlock', { entries: entries.map(describe) }));
}

function describe(entry: Unlock): UnlockRow {
  const { type, img, feature, attrs } = entry;
  const { icon, sub_title } = typeOf(type);
  // A feature listed in FEATURES gets its title from the dictionary; other types, and features not
  // listed, keep the title they came with.
  const title = type === 'feature' && FEATURES[feature ?? ''];
  return {
    ...entry,
    title: title ? QorLanguage.fetch(title) : entry.title,
    sub_title: sub_title && QorLanguage.fetch(sub_title),
    icon,
    src: type === 'location' && img ? pictureAt(img) : undefined,
    loc: listOf(attrs).find(({ name }) => name === 'loc')?.value,
  };
}
