/*
 * Serves the squad pages: allies and hired people, the top squad, and the ways to invite somebody.
 * Nearly every page is built from the same small records, with member for a person's basics and
 * supporter for what can be done for them now. Changes to the top squad go through changeTop,
 * which finds the member, alters player.top and answers with the whole page anew. Invitations are
 * all decided by invite, which returns a refusal or nothing. Ids arrive as text and are compared
 * as text.
 */
import { text } from '../form';
import { sentence } from '../sentence';
import { canBoost } from '../world/boosts';
import { canGift } from '../world/gifts';
import type { Hireling } from '../world/hirelings';
import type { Player } from '../world/player';
import { faceOf, inviteCode, type Picture } from '../world/record';
import {
  bestTopStrength,
  hasInvited,
  invite,
  type Member,
  squadLimit,
  TOP_SLOTS,
  topBonus,
  topMembers,
  topSquad,
  topStrength,
} from '../world/squad';
import { agoText, DAY } from '../world/time';
import { leaveStage } from '../world/tutorial';
import type { World } from '../world/world';
import { answering } from './answering';
import type { PlayerAsk } from './area';
import { armingOf, hiredMember, hiredOffers } from './hired';

const PAGE = 60;

export const member = (ally: Player, picture: Picture) => ({
  u_id: ally.id,
  name: ally.name,
  lvl: ally.level,
  src: picture(faceOf(ally)),
});

/** People whom nobody plays were there in the last few days. */
const lastSeen = (world: World, ally: Player): number =>
  ally.seenAt || world.now() - ((ally.id * 7_919) % (4 * DAY));

/** What the player can do for an ally now. */
const supporter = ({ world, player, picture }: PlayerAsk, ally: Player) => ({
  ...member(ally, picture),
  online: world.isOnline(ally),
  recent_activity: lastSeen(world, ally),
  c_date: agoText(world.now() - lastSeen(world, ally)),
  in_top: topSquad(player).includes(ally),
  in_faction: player.faction !== undefined && ally.faction === player.faction,
  can_gift: canGift(world, player, ally),
  can_en_boost: canBoost(world, player, ally, 1),
  can_stm_boost: canBoost(world, player, ally, 2),
});

function hiredInSquad(hireling: Hireling, picture: Picture) {
  const member = hiredMember(hireling, picture);
  return { ...member, alias_0: member.type_string, alias_1: member.alias };
}

/** Allies and hired people, as the squad's own list shows them: by level, the hired ones last. */
function squadRows(ask: PlayerAsk) {
  const { player, picture } = ask;
  // Copied first, because sort works in place and would reorder the player's own list.
  const allies = [...player.allies].sort((a, b) => b.level - a.level);
  return [
    ...allies.map((ally) => supporter(ask, ally)),
    ...player.hirelings.map((hireling) => ({
      ...hiredInSquad(hireling, picture),
      in_top: player.top.has(hireling),
    })),
  ];
}

/**
 * Pages count from 1. With 61 rows p_max is 2, and page 2 takes rows 60 to 119, which leaves one.
 * An empty list still has one page, and a page past the end comes back without rows.
 */
const pageOf = <Row>(rows: Row[], page: number) => ({
  alliance: rows.slice((page - 1) * PAGE, page * PAGE),
  p_curr: page,
  p_max: Math.max(1, Math.ceil(rows.length / PAGE)),
  count: rows.length,
});

/** In the top squad, hired people go by a number of their own. */
const placeOf = (hireling: Member): number => 500_000 + hireling.id;

/**
 * Only hired people have a "kind", which tells the two sorts of member apart. Both share one list
 * here, so a hired one with id 7 goes by 500007 to keep clear of the allies' ids. The picture's
 * key differs as well: src for hired people, csrc for allies.
 */
function topMember(one: Member, picture: Picture) {
  if ('kind' in one) {
    const hired = hiredInSquad(one, picture);
    return { ...hired, u_id: placeOf(one), src: hired.img };
  }
  const { src, ...ally } = member(one, picture);
  return { ...ally, csrc: src };
}

function squadPage(ask: PlayerAsk, page = 1) {
  const { player, picture } = ask;
  const top = topMembers(player).map((one) => topMember(one, picture));
  // Fills the list up to TOP_SLOTS, so the client gets a record for each free place too.
  const free = Array.from({ length: TOP_SLOTS - top.length }, () => ({ empty: true as const }));
  const [current, best, bonus] = [topStrength(player), bestTopStrength(player), topBonus(player)];
  return {
    top_alliance: [...top, ...free],
    ...pageOf(squadRows(ask), page),
    stats: armingOf(player),
    // The two pairs are named after what they once held.
    att_tot: current.attack,
    att_max: current.defense,
    def_tot: best.attack,
    def_max: best.defense,
    bonus_bars: { att_percent: bonus.attack, def_percent: bonus.defense },
    purchasable_squad: hiredOffers(picture),
  };
}

/** Takes somebody into the top squad or out of it; the answer brings the page that the list shows. */
const changeTop =
  (find: (player: Player, id: string) => Member | undefined, joins: boolean) => (ask: PlayerAsk) => {
    const { player, args } = ask;
    // The find function decides which kind of id the action understands, so each action must be
    // paired with the one that fits its list.
    const one = find(player, args[0]!);
    if (!one) return { txn: false as const, msg: 'They have left your squad already.' };
    // Taking out needs no check; the limit on places matters only for joining.
    if (!joins) player.top.delete(one);
    else if (player.top.size < TOP_SLOTS) player.top.add(one);
    else return { txn: false as const, msg: 'Your top squad is full.' };
    // A missing or unreadable page number falls back to the first page.
    return squadPage(ask, Number(args[1]) || 1);
  };

const allyOf = ({ allies }: Player, id: string) => allies.find((ally) => String(ally.id) === id);
const hiredBy = ({ hirelings }: Player, id: string) => hirelings.find((one) => String(one.id) === id);

/**
 * The top squad's list shows hired people under their placeOf number, so taking one out looks for
 * 500007 where adding the same one looks for 7.
 */
const placedBy = ({ hirelings }: Player, id: string) => hirelings.find((one) => String(placeOf(one)) === id);

const inviteList = ({ world, player, picture }: PlayerAsk) => {
  const max = squadLimit(player);
  // Leaves out the player, those without a character, present allies and whoever has an invitation
  // already, so the list offers only people who can still be asked.
  const strangers = world.players.filter(
    (other) =>
      other !== player &&
      other.character &&
      !player.allies.includes(other) &&
      !hasInvited(world, player, other),
  );
  // Allies and hired people are counted separately, but all three limits are the same squadLimit.
  return {
    clan: true as const,
    clan_count: player.allies.length + player.hired,
    friend_count: player.allies.length,
    friend_max: max,
    hired_count: player.hired,
    hired_max: max,
    max,
    generals: hiredOffers(picture),
    targets: strangers.map((other) => {
      // The same record as elsewhere, except that this list wants the id under "id".
      const { u_id: id, ...about } = member(other, picture);
      return { id, ...about, fb: false };
    }),
  };
};

/**
 * The friend may be undefined when an id is unknown. It relies on invite to refuse that case,
 * since the name is read as soon as there is no refusal.
 */
function callOn(world: World, player: Player, friend: Player | undefined) {
  const refusal = invite(world, player, friend);
  return refusal
    ? { txn: false, msg: refusal }
    : { txn: true, msg: sentence`Your invitation was sent to ${friend!.name}.` };
}

/** Newcomers look for two people to begin with. */
const FIRST_ALLIES = 2;

export const squadActions = answering<PlayerAsk>()({
  load_clan_new(ask) {
    // Opening this list is what ends the stage; load_clan_ftue gives the same list and leaves the
    // stage alone.
    leaveStage(ask.player, 'grow_generals');
    return inviteList(ask);
  },
  load_clan_ftue: inviteList,

  invite_user_new({ world, player, args: [id] }) {
    const refusal = invite(world, player, world.player(id));
    // Counted after the invitation, so an ally gained by it is included. It runs on a refusal too:
    // somebody who already has two allies moves on either way.
    if (player.allies.length >= FIRST_ALLIES) leaveStage(player, 'human_generals');
    return refusal ? { txn: false, msg: refusal } : { txn: true };
  },

  invite_user({ world, player, args: [id] }) {
    const refusal = invite(world, player, world.player(id));
    return refusal ? { txn: false, msg: refusal } : { txn: true };
  },

  do_submit_invite_code({ world, player, form }) {
    // Spaces around the code and small letters are forgiven, so " ab12 " is looked up as "AB12".
    // This works only as long as inviteCode gives capitals.
    const code = text(form.code).trim().toUpperCase();
    const friend = world.players.find((other) => inviteCode(other) === code);
    return {
      submit_code_response: friend
        ? callOn(world, player, friend)
        : { txn: false, msg: 'Nobody has that code.' },
    };
  },

  do_contract_help: ({ world, player, args: [id] }) => ({
    response: callOn(world, player, world.player(id)),
  }),
  /** Somebody looks for people, and has passed on a link. */
  do_contract_help_sr: ({ world, player, args: [id] }) => ({
    response: callOn(world, player, world.player(id)),
  }),

  load_squad: (ask) => squadPage(ask),
  do_add_top_ally: changeTop(allyOf, true),
  do_add_top_hired: changeTop(hiredBy, true),
  do_remove_top_ally: changeTop(allyOf, false),
  do_remove_top_hired: changeTop(placedBy, false),

  /** Who chooses allies for a gift names a filter. The squad's own list asks for one member again, or for a page. */
  load_support_squad(ask) {
    const { player, args, form } = ask;
    const page = Number(args[0]) || 1;
    const filter = text(form.mobile_filter);
    if (filter) {
      // Hired people are left out here. Only 'top' and 'faction' narrow the list; any other filter
      // lets all allies through. The rows are built first because the filter reads their flags.
      const allies = player.allies
        .map((ally) => supporter(ask, ally))
        .filter(
          ({ in_top, in_faction }) => (filter !== 'top' || in_top) && (filter !== 'faction' || in_faction),
        );
      return pageOf(allies, page);
    }
    const target = args[2];
    if (!target) return pageOf(squadRows(ask), page);
    const ally = allyOf(player, target);
    // Somebody who is no longer an ally gives an empty page, still with the target_id that was
    // asked for, so the client can tell which row is meant.
    const rows = ally ? [supporter(ask, ally)] : [];
    return { ...pageOf(rows, 1), target_id: Number(target), stats: armingOf(player) };
  },
});
