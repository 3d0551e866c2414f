/*
 * Runs the daily reward calendar: what each day brings, collecting today's reward, and choosing
 * between items, energy and stamina. The state is player.daily together with whether today has
 * been collected, and calendarOf turns it into the client's calendar. Collecting goes through
 * collectToday and answers with cards, while the two confirm methods merely preview and the
 * preference can be changed once today's reward is taken.
 */
import type { Rarity } from '../../src/contract/loot';
import {
  collectToday,
  currentDay,
  daysOf,
  hasCollected,
  LOOT_CASE,
  midnightAfter,
  type Preference,
  tomorrowWith,
} from '../world/daily_rewards';
import { itemBy, pictureOf } from '../world/goods';
import type { Player } from '../world/player';
import type { Picture } from '../world/record';
import { leaveStage } from '../world/tutorial';
import { answering } from './answering';
import type { PlayerAsk } from './area';

const PREFERENCES = ['energy', 'stamina', 'none'];

/**
 * A missing argument becomes an empty string, which isn't in the list, so it is rejected like any
 * unknown word.
 */
const isPreference = (name = ''): name is Preference => PREFERENCES.includes(name);

/** What a day brings. */
const shown = (
  { name, image, quantity }: { name: string; image: string; quantity: number },
  picture: Picture,
) => ({
  image: `<img src="${picture(image)}">`,
  desc: quantity > 1 ? `${name} x${quantity}` : name,
});

/**
 * Asks for no more than the player and picture, so it can serve directly as a request handler and
 * also as the fallback answer of the methods below.
 */
export const calendarOf = ({ player, picture }: { player: Player; picture: Picture }) => ({
  preference: player.daily.preference,
  has_collected_today: hasCollected(player),
  time_rem: midnightAfter(player.now()) - player.now(),
  timer_box_text: 'Next reward in',
  daily_rewards_details: daysOf(player).map((day) => {
    const { image, desc: card_desc } = shown(day, picture);
    const { collected, current: is_current_day } = day;
    return { day_text: `Day ${day.day}`, image, card_desc, collected, is_current_day };
  }),
});

function itemCard(id: string, picture: Picture) {
  const { name, attack, defense } = itemBy(id);
  // The border lies above 12 in total: 7 attack and 6 defense make 13 and count as rare, 6 and 6
  // make 12 and stay common.
  const rarity: Rarity = attack + defense > 12 ? 'rare' : 'common';
  return { name, rarity, image: picture(pictureOf({ name })), quantity: 1, attack, defense };
}

const vitalCard = (kind: 'energy' | 'stamina', quantity: number, picture: Picture) => ({
  name: kind === 'energy' ? 'Energy' : 'Stamina',
  rarity: 'common' as const,
  image: picture(`${kind}_icon.png`),
  quantity,
  en: true,
});

export const dailyRewardActions = answering<PlayerAsk>()({
  get_daily_reward_data: calendarOf,

  collect_daily_rewards(ask) {
    const { player, picture } = ask;
    // A repeated request gets the calendar back instead of a second reward.
    if (hasCollected(player)) return calendarOf(ask);
    // Read before collecting, so the cards below follow the preference that held when the request
    // came in.
    const { preference } = player.daily;
    const { item, points } = collectToday(player);
    leaveStage(player, 'daily_rewards');
    const answer = { has_collected_today: true };
    // A day without an item is the loot case's day, whatever the preference.
    if (!item) {
      const { name, image } = LOOT_CASE;
      return {
        ...answer,
        collection_results: { reward_type: 'lootchest' as const, name, image: picture(image) },
      };
    }
    // Items are laid out singly, so a quantity of 3 gives three cards of one each. Energy or
    // stamina is a single card whose quantity is the day's points.
    const rewards =
      preference === 'none'
        ? Array.from({ length: item.quantity }, () => ({ data: itemCard(item.id, picture) }))
        : [{ data: vitalCard(preference, points, picture) }];
    return { ...answer, collection_results: { reward_type: 'item' as const, rewards } };
  },

  get_daily_reward_collect_before_confirm_details({ player, picture }) {
    return shown(daysOf(player)[currentDay(player)]!, picture);
  },

  get_daily_reward_preference_confirm_details({ player, picture, args: [preference] }) {
    // An unknown preference is previewed as 'none', and nothing is stored.
    return shown(tomorrowWith(player, isPreference(preference) ? preference : 'none'), picture);
  },

  update_daily_reward_preference(ask) {
    const { player, args } = ask;
    const [preference] = args;
    // A choice made before today's reward is collected, or one not in the list, is ignored; the
    // calendar in the reply shows the preference that stands.
    if (isPreference(preference) && hasCollected(player)) player.daily.preference = preference;
    return calendarOf(ask);
  },
});
