/*
 * Shows a player's unopened and opened cases, opens them and upgrades them. The key of a case is
 * what ties the steps together: the list sends it out, the client returns it as an argument, and
 * caseOf turns it into the case's details while takeCase claims it from the player. Opening leads
 * either to a crate, handled by crateResult, or to cards that cardRecord shapes for the client.
 */
import {
  CASES,
  type Card,
  caseCount,
  caseOf,
  giveCase,
  openCase,
  takeCase,
  upgradedKey,
} from '../world/cases';
import { midnightAfter } from '../world/daily_rewards';
import { pictureOf } from '../world/goods';
import { dayName, type Picture } from '../world/record';
import { answering } from './answering';
import type { PlayerAsk } from './area';
import { crateResult } from './crates';

/** How often a siege case holds a whole crate. */
const HOLDS_CRATE = 0.3;

const CONTENTS = ['Weapons', 'Gear', 'Vehicles', 'Energy'];

/**
 * A card without an item is energy, with its amount as the quantity. An item card counts as one
 * and brings its attack and defense instead.
 */
function cardRecord({ item, energy, rarity }: Card, picture: Picture) {
  if (!item)
    return { name: 'Energy', image: picture('energy_icon.png'), quantity: energy, en: true as const, rarity };
  const { name, attack, defense } = item;
  return { name, image: picture(pictureOf(item)), quantity: 1, rarity, attack, defense };
}

export const caseActions = answering<PlayerAsk>()({
  view_loot_chest_list: ({ player, picture }) => ({
    chests: Object.fromEntries(
      [...player.cases].map(([key, count]) => {
        // Every key in player.cases must be known to caseOf, as the assertion skips the check and
        // one unknown key would make the whole list fail.
        const { name, image, upgrade } = caseOf(key)!;
        const chest = {
          image: picture(image),
          name,
          count,
          up_cost: upgrade,
          is_upgradeable: 1 as const,
          crate: { data: { _id: key } },
          rewards: CONTENTS,
        };
        return [key, chest];
      }),
    ),
    total_count: caseCount(player),
    time_to_next_day: midnightAfter(player.now()) - player.now(),
    chest_history: player.openedCases.map(({ type, level, cards, at }) => ({
      name: CASES[type].name,
      img: picture(CASES[type].image),
      level,
      is_upgradeable: 1 as const,
      open_ts: dayName(at),
      rewards: cards
        .map((card) => cardRecord(card, picture))
        .map(({ image, attack, defense, ...card }) => ({ ...card, img: image, atk: attack, def: defense })),
    })),
  }),

  open_loot_chest(ask) {
    const {
      world,
      player,
      picture,
      args: [key = ''],
    } = ask;
    const found = caseOf(key);
    // The case is claimed before its contents are decided, so a second request for a case that is
    // gone stops here and draws nothing.
    if (!found || !takeCase(player, key)) return { txn: false, msg: 'This case is open already.' };
    // A draw of 0.29 gives a siege case's crate, while 0.3 goes on to the cards. The type is
    // tested first, so other cases use up no random number here.
    if (found.type === 'siege' && world.random() < HOLDS_CRATE) {
      return {
        chest_result: {
          ...crateResult(ask, { tier: found.level, count: 1 }),
          item_crate_payout: true as const,
        },
      };
    }
    const { cards } = openCase(world, player, found);
    return {
      chest_name: found.name,
      chest_level: found.level,
      is_upgradeable: 1 as const,
      chest_result: { rewards: cards.map((card) => ({ data: cardRecord(card, picture) })) },
    };
  },

  upgrade_loot_chest({ player, args: [key = ''], picture }) {
    const found = caseOf(key);
    const refuse = (msg: string) => ({ result: { txn: false as const, msg } });
    if (!found || found.level > 1) return refuse('This case is as good as it gets.');
    // Credits are checked before the case is claimed, because a refusal after takeCase would cost
    // the player the case. Payment follows the claim, so a missing case costs no credits.
    if (player.credits < found.upgrade) return refuse('You need more Relief Credits to upgrade this case.');
    if (!takeCase(player, key)) return refuse('This case is open already.');
    player.spendCredits(found.upgrade, 'loot_chest');
    giveCase(player, upgradedKey(key));
    // The name and image come from the case as it was before the upgrade; the new level is given
    // by upgraded.
    return {
      result: { txn: true, msg: 'Upgraded.' },
      data: { name: found.name, img: picture(found.image), upgraded: 2, is_upgradeable: 1 as const },
    };
  },
});
