/*
 * Shows the people a player has hired, and lets the player hire and train them. The squad that
 * fights is worked out by hiredSquad, separately for attack and defense, and supportOf derives the
 * rest from it. Hiring and training check everything first, then spend credits, then change the
 * player. The numbers in tip and armingOf are computed anew on each call, so they reflect whatever
 * was changed before.
 */
import { armedItems, countOf } from '../world/goods';
import {
  fightingPlaces,
  type Hireling,
  hire,
  hiredSquad,
  hiredStrength,
  hirelingKinds,
  hirelingStrength,
  nextPlaceAt,
  training,
} from '../world/hirelings';
import type { Player } from '../world/player';
import type { Picture } from '../world/record';
import { squadLimit } from '../world/squad';
import { leaveStage } from '../world/tutorial';
import { answering } from './answering';
import type { PlayerAsk } from './area';
import { NO_CREDITS } from './refills';

const SUPPORT_PAGE = 12;
const NO_CREDITS_TO_TRAIN =
  'You do not have enough Relief Credits to upgrade the selected hired squad member.';

/**
 * Derives the file from the name: "Field Medic" becomes portraits/field_medic.png. Renaming a kind
 * therefore needs a picture to match.
 */
const portrait = (name: string): string => `portraits/${name.toLowerCase().replaceAll(' ', '_')}.png`;

/** Whoever was hired, as all lists show them. */
export function hiredMember(hireling: Hireling, picture: Picture) {
  // since is in seconds, while Date expects milliseconds, hence the factor of 1000 below.
  const { id, kind, level, since } = hireling;
  const { attack, defense } = hirelingStrength(hireling);
  // Without a next level there is no upgrade key at all, which tells the two cases apart.
  const next = training(hireling);
  return {
    pa_id: id,
    hired: true as const,
    att: attack,
    def: defense,
    img: picture(portrait(kind.name)),
    img_lrg: picture(portrait(kind.name)),
    type_string: kind.name,
    alias: `Rank ${level}`,
    date_purchased: new Date(since * 1000).toLocaleDateString('en-US'),
    ...(next && {
      upgrade: {
        cost: next.cost,
        attack_increase: next.attack,
        defense_increase: next.defense,
        total_increase: next.attack + next.defense,
      },
    }),
  };
}

/** Who can be hired. */
export const hiredOffers = (picture: Picture) =>
  hirelingKinds.map(({ id, name, attack, defense, price, rarity, bonus }) => ({
    target: `do_hire/${id}` as const,
    src: picture(portrait(name)),
    icon: 'hired' as const,
    cost: price,
    name,
    color: rarity,
    att: attack,
    def: defense,
    ...(bonus && {
      ability: {
        top_squad_attack: Boolean(bonus.attack),
        top_squad_defense: Boolean(bonus.defense),
        bonus_percent: (bonus.attack ?? bonus.defense)!,
      },
    }),
  }));

const supportOf = (player: Player): Hireling[] => {
  // Support means not in the attack squad. Somebody who fights in defense alone is thus listed
  // here too.
  const fighting = hiredSquad(player, 'attack');
  return player.hirelings.filter((hireling) => !fighting.includes(hireling));
};

/**
 * Pages start at 1: page 2 takes the entries 12 to 23, counted from 0. A page past the end is
 * empty.
 */
const supportPage = ({ player, picture }: PlayerAsk, page: number) =>
  supportOf(player)
    .slice((page - 1) * SUPPORT_PAGE, page * SUPPORT_PAGE)
    .map((hireling) => ({ ...hiredMember(hireling, picture), top: player.top.has(hireling) }));

/** Everybody carries one thing of each kind. */
export function armingOf(player: Player) {
  // The player counts as well: with 3 allies and 5 hired people, 9 can carry something. Of 12
  // weapons, 9 are then carried and 3 unused.
  const max = 1 + player.allies.length + player.hired;
  const carried = (type: 'weapon' | 'armor' | 'vehicle') => Math.min(countOf(player, type), max);
  // Held at 0, as a squad with fewer things than people has nothing unused.
  const unused = (type: 'weapon' | 'armor' | 'vehicle') => Math.max(0, countOf(player, type) - max);
  return {
    total_generals: player.hired,
    max_friend: squadLimit(player),
    user_armed_count: armedItems(player).length,
    slot_count: 4,
    weapon_count: carried('weapon'),
    max_weapons: max,
    unused_weapons: unused('weapon'),
    armor_count: carried('armor'),
    max_armor: max,
    unused_armour: unused('armor'),
    vehicle_count: carried('vehicle'),
    max_vehicles: max,
    unused_vehicles: unused('vehicle'),
  };
}

/** How large the squad is, at a glance. */
function tip(player: Player) {
  // The limit holds for hired people and for allies separately, which is why the full squad is
  // twice as large.
  const max = squadLimit(player);
  // Rounded down, so 100 isn't shown before the limit is reached: 29 of 30 gives 96.
  const percent = (count: number) => Math.floor((count * 100) / max);
  const { hired, allies } = player;
  return {
    hired_count: hired,
    hired_max: max,
    hired_percent: percent(hired),
    can_hire: hired < max,
    target: 'do_hire/1' as const,
    friend_count: allies.length,
    friend_max: max,
    recruited_percent: percent(allies.length),
    can_recruit: allies.length < max,
    total_generals: hired + allies.length,
    max_generals: 2 * max,
    full_generals: hired + allies.length === 2 * max,
    stats: armingOf(player),
  };
}

export const hiredActions = answering<PlayerAsk>()({
  get_hired_squad_view_data(ask) {
    const { player, picture } = ask;
    const { attack, defense } = hiredStrength(player);
    // The same number of places caps both strengths; each maximum is the places times the player's
    // own attack or defense.
    const places = fightingPlaces(player);
    // The two lists are picked separately and may hold different people.
    const listed = (by: 'attack' | 'defense') =>
      hiredSquad(player, by).map((hireling) => hiredMember(hireling, picture));
    return {
      attack_strength: attack,
      defense_strength: defense,
      max_attack_strength: places * player.attack,
      max_defense_strength: places * player.defense,
      hired_count: hiredSquad(player, 'attack').length,
      hired_count_max: places,
      hired_support_count: supportOf(player).length,
      hired_squad_atk_list: listed('attack'),
      hired_squad_def_list: listed('defense'),
      locked_hired: { items: [{ img: picture('lock_150x150.png'), text: `Level ${nextPlaceAt(player)}` }] },
      hired_support_squad_list: supportPage(ask, 1),
      generals: hiredOffers(picture),
    };
  },

  // A missing, unreadable or zero page number means the first page.
  load_hired_support_squad: (ask) => ({
    hired_support_squad_list: supportPage(ask, Number(ask.args[0]) || 1),
  }),

  do_hire({ world, player, args: [id], form }) {
    const kind = hirelingKinds.find((one) => one.id === id);
    // Hides nothing imported; it wraps the message in offer_response, the key under which a
    // successful hiring is answered too.
    const refuse = (msg: string) => ({ offer_response: { txn: false as const, msg } });
    if (!kind) return refuse('They have gone somewhere else.');
    // Room and credits are tested before anything changes, so a refusal costs nothing.
    if (player.hired >= squadLimit(player)) return refuse('You have no room for more hired people.');
    if (player.credits < kind.price) return refuse(NO_CREDITS);
    player.spendCredits(kind.price, 'hired');
    hire(player, kind, world.nextId());
    // Reached only by a hiring that worked. The tip in the reply is built after this and already
    // counts the new member.
    leaveStage(player, 'hired_generals');
    return {
      offer_response: { txn: true, msg: `${kind.name} fights for you now.`, cost: kind.price },
      ...(form.from_tip_modal && tip(player)),
    };
  },

  hired_upgrade({ player, args: [id] }) {
    // Searches the player's own people, so nobody else's can be trained. Their ids are turned into
    // text to match the argument.
    const hireling = player.hirelings.find((one) => String(one.id) === id);
    const next = hireling && training(hireling);
    // Covers both an unknown id and somebody who is fully trained.
    if (!next) return { txn: false, msg: 'There is nothing left to learn.' };
    // Price and level belong together: the cost must be read before the level rises, as training
    // looks at the hireling as it stands.
    const { cost } = next;
    if (player.credits < cost) return { txn: false, msg: NO_CREDITS_TO_TRAIN, cost };
    player.spendCredits(cost, 'hired_upgrade');
    hireling.level += 1;
    return { txn: true, msg: `${hireling.kind.name} has learned something.`, cost };
  },

  generals_tip_modal: ({ player }) => tip(player),
});
