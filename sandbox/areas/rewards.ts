/*
 * Gives presents to players who return after an absence or follow a campaign link. Coming home
 * measures the absence, reports what happened meanwhile and, after a long one, marks the player as
 * missed; that mark stays until a package is chosen. Campaigns are instead remembered by id on the
 * player, each to be collected once. What is shown and what is given come from separate steps, so
 * looking at a present doesn't use it up.
 */
import type { Package } from '../../src/contract/earnings';
import { text } from '../form';
import { own } from '../own';
import { giveCase } from '../world/cases';
import { addTo } from '../world/counts';
import { itemBy, pictureOf, profitOf } from '../world/goods';
import type { Player } from '../world/player';
import { counted, type Picture } from '../world/record';
import { DAY, HOUR } from '../world/time';
import { comeBy } from '../world/visits';
import { answering } from './answering';
import type { PlayerAsk } from './area';

/** Who was away for so long is told what happened, or gets something. */
const SHORT_ABSENCE = 6 * HOUR;
const LONG_ABSENCE = 7 * DAY;

/** What somebody may choose who has been missed. */
const WELCOMES: Record<string, (player: Player) => void> = {
  // The contents are listed again in welcomes for display, and both places have to name the same
  // things and amounts.
  fighter: (player) => {
    addTo(player.items, '6');
    player.stamina.gain(20);
  },
  scout: (player) => {
    player.energy.gain(40);
    giveCase(player, 'relief', 2);
  },
};

const thing = (id: string, picture: Picture) => {
  const { name, attack, defense } = itemBy(id);
  return { object: { name, image: picture(pictureOf({ name })), attack, defense } };
};

/**
 * Has the same keys as WELCOMES, since the answer to a choice is looked up here by the key that
 * was accepted there.
 */
const welcomes = (picture: Picture): Record<string, Package> => ({
  fighter: { items: [thing('6', picture)], stamina: { value: 20 } },
  scout: {
    energy: { value: 40 },
    loot_cases: [{ name: 'Relief Loot Case', image_path: picture('relief_case.png'), qty: 2 }],
  },
});

/** Campaigns of the game's makers, by the number in their links: take one bundle, or all. */
const CAMPAIGNS: Record<string, { c_type: 0 | 1; subtitle: string; bundles: Record<string, string[]> }> = {
  55: { c_type: 1, subtitle: 'Pick your present!', bundles: { 1: ['2'], 2: ['8', '14'] } },
  56: { c_type: 0, subtitle: 'Thanks for reading our news!', bundles: { 1: ['13'] } },
};

function campaignRecord({ player, picture }: PlayerAsk, id: string, only?: string) {
  // The id must be a known one; both callers look it up before they come here.
  const { c_type, subtitle, bundles } = CAMPAIGNS[id]!;
  // Without a chosen bundle all are shown. Campaign 55 then lists two and has multiple rewards;
  // narrowed to bundle 2 it lists one, with two items in it.
  const shown = Object.entries(bundles).filter(([key]) => !only || key === only);
  return {
    campaign_id: id,
    c_type,
    subtitle,
    can_collect: { result: !player.campaigns.has(id) },
    all_inventory: true,
    has_multiple_rewards: shown.length > 1,
    reward_bundles: shown.map(([reward_id, things]) => ({
      reward_id,
      rewards: things.map((item) => {
        const { name, attack, defense } = itemBy(item);
        const image = picture(pictureOf({ name }));
        return { name, image, qty: 1, is_inventory: true, item_stats: { atk: attack, def: defense } };
      }),
    })),
  };
}

/** What a link promises, on whichever screen it leads to. */
export function promised(ask: PlayerAsk) {
  const id = text(ask.form.campaign_id);
  // Without a known campaign the result is an empty object, which adds nothing when it is spread
  // into a screen.
  return own(CAMPAIGNS, id) ? { campaign_rewards: campaignRecord(ask, id) } : {};
}

/** What greets somebody who comes home after a while. */
export function greetings({ world, player, picture }: PlayerAsk) {
  // A first visit has no earlier time and counts as no absence, so it brings neither a report nor
  // a package.
  const away = player.homeAt ? player.now() - player.homeAt : 0;
  // Set after the absence is measured; the other way round it would be 0 each time.
  player.homeAt = player.now();
  // Once set, the mark outlasts further visits, so the choice is offered again to somebody who
  // left without making it. Exactly 7 days are not enough. Whole hours count for the report below:
  // 8 and a half are told and paid as 8.
  player.missed ||= away > LONG_ABSENCE;
  return {
    ...(player.missed && {
      rewards: {
        response: { msg: 'Your squad has missed you. Choose a package:', items: welcomes(picture) },
      },
    }),
    ...(away > SHORT_ABSENCE && {
      offline_achievements: {
        offline_time: counted(Math.floor(away / HOUR), 'hour'),
        cash_earned: Math.floor(away / HOUR) * profitOf(player),
        ...comeBy(world, player),
      },
    }),
  };
}

export const rewardActions = answering<PlayerAsk>()({
  collect_reward({ player, picture, args: [choice = ''] }) {
    // False for a player who isn't missed, and without a value for an unknown choice; either way
    // the mark stays as it is.
    const hand = player.missed && own(WELCOMES, choice);
    if (!hand) return {};
    // Cleared before the package is handed over, so a second request gets nothing.
    player.missed = false;
    hand(player);
    return { response: { msg: 'Good to have you back.', items: welcomes(picture)[choice]! } };
  },

  collect_campaign_reward(ask) {
    const { player, args } = ask;
    const [id = '', bundle] = args;
    const campaign = own(CAMPAIGNS, id);
    if (!campaign || player.campaigns.has(id))
      return { result: false, message: 'You have collected this already.' };
    // Marked before the record is built below, which therefore says that the campaign can't be
    // collected any more.
    player.campaigns.add(id);
    for (const [key, things] of Object.entries(campaign.bundles)) {
      // A named bundle leaves the others out.
      if (bundle && key !== bundle) continue;
      for (const item of things) addTo(player.items, item);
    }
    return { ...campaignRecord(ask, id, bundle), result: true, message: 'It is yours!' };
  },
});
