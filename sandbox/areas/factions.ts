/*
 * Answers the requests about factions outside of war: browsing them, asking to join or joining at
 * once, managing members and requests, recruiting, leaving, and collecting quest rewards. Each
 * handler finds the faction and checks the player's standing first, then changes the world, and
 * last shapes the reply, with records from faction_records for what is displayed. Requests to join
 * are kept on the faction itself, so a player's open requests are found by searching all factions.
 * Membership changes go through joinFaction and leaveFaction, and failed checks return a message
 * and leave things as they are.
 */
import { sentence } from '../sentence';
import { giveCase } from '../world/cases';
import { type Faction, joinFaction, leaveFaction, MOST_MEMBERS } from '../world/factions';
import { happen, lately } from '../world/happenings';
import type { Player } from '../world/player';
import { ago, HOUR } from '../world/time';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';
import { findFaction, flagOf, listed, member, pending, profile } from './faction_records';

const PAGE = 12;
/**
 * Counts a player's open requests across all factions, not those that one faction receives.
 */
const MOST_REQUESTS = 3;

export const factionActions = answering<PlayerAsk>()({
  load_faction_list_new(ask) {
    const { world, player, args } = ask;
    // The player's own faction is taken out of the paging because it is put on top of the first
    // page below.
    const others = world.factions.filter((faction) => faction !== player.faction);
    // At least one page, even without any faction to show. 25 others make 3 pages.
    const page_count = Math.max(1, Math.ceil(others.length / PAGE));
    // Kept within the existing pages: with 3 of them, "9" gives 3, and "0" or plain words give 1.
    const page = Math.min(page_count, Math.max(1, Number(args[0]) || 1));
    const shown = others.slice((page - 1) * PAGE, page * PAGE);
    // Page one can therefore hold 13 entries. slice made a new array, so the world's list isn't
    // touched.
    if (player.faction && page === 1) shown.unshift(player.faction);
    const requests = pending(ask);
    return {
      faction_list: {
        page: String(page),
        page_count: String(page_count),
        next_pg: page < page_count ? page + 1 : 0,
        prev_pg: page - 1,
        factions: shown.map((faction) => listed(faction, ask)),
      },
      ...(requests.length > 0 && { requests }),
    };
  },

  load_faction(ask) {
    const faction = findFaction(ask.world, ask.args[0]);
    return faction ? profile(faction, ask) : { txn: false };
  },

  do_send_faction_request(ask) {
    const { world, player, args } = ask;
    const faction = findFaction(world, args[0]);
    if (player.faction) return { code: 'in_faction' };
    if (!faction?.recruiting) return { txn: false, msg: 'They take nobody at the moment.' };
    const requests = pending(ask);
    // At the limit the reply carries the open requests instead of a message. This comes before the
    // check for a repeated request, so asking one of those factions again gets the same reply.
    if (requests.length >= MOST_REQUESTS) return { in_faction: false, requests };
    // Asking the same faction twice adds no second entry, yet the player is told that the request
    // was sent.
    if (!faction.requests.some(({ by }) => by === player)) {
      faction.requests.push({ id: world.nextId(), by: player, at: world.now() });
    }
    return {
      faction_response: { f_id: faction.id, msg: sentence`Your request was sent to ${faction.name}.` },
    };
  },

  cancel_faction_request({ world, player, args: [id] }) {
    const faction = findFaction(world, id);
    if (!faction?.requests.some(({ by }) => by === player)) {
      return { txn: false, msg: 'Your request has been answered already.' };
    }
    // Puts a new array in place of the old one rather than editing it; the other players' requests
    // keep their order.
    faction.requests = faction.requests.filter(({ by }) => by !== player);
    return { txn: true };
  },

  send_auto_join_request({ world, player, args: [id] }) {
    const faction = findFaction(world, id);
    if (player.faction) return { message: 'You are in a Faction already.', txn_result: 0 };
    // Joins without a request, so the room left has to be checked here, right before joining.
    if (!faction?.takesEverybody || faction.members.size >= MOST_MEMBERS) {
      return { message: 'They have closed their doors.', txn_result: 0 };
    }
    joinFaction(world, faction, player);
    return { message: sentence`Welcome to ${faction.name}!`, txn_result: 1, faction_id: faction.id };
  },

  load_faction_members_new(ask) {
    const faction = findFaction(ask.world, ask.args[0]);
    if (!faction) return null;
    const { leader, members, friends, enemies, hidesMembers } = faction;
    // Places for officers can be empty; those are dropped, which also narrows the type to Player.
    const officers = faction.officers.filter((officer): officer is Player => officer !== undefined);
    // The leader and the officers have their own fields and would otherwise be listed twice.
    const plain = [...members].filter((one) => one !== leader && !officers.includes(one));
    const connected = ({ id, tag }: Faction) => ({ id, tag });
    // A faction that hides its members leaves them out for outsiders only. The count is sent in
    // either case.
    return {
      ...(!(hidesMembers && ask.player.faction !== faction) && {
        members: {
          leader: member(leader, ask),
          officers: officers.map((one) => member(one, ask)),
          members: plain.map((one) => member(one, ask)),
        },
      }),
      count: members.size,
      max: MOST_MEMBERS,
      daily_max: '1,000',
      season_max: '10,000',
      friends: friends.map(connected),
      enemies: Object.fromEntries(enemies.map((enemy) => [enemy.id, connected(enemy)])),
      con_flags: Object.fromEntries([...friends, ...enemies].map(({ id, flag }) => [id, flagOf(flag, ask)])),
      tag: faction.tag,
      f_id: faction.id,
      name: faction.name,
      flag: flagOf(faction.flag, ask),
      is_in_faction: faction === ask.player.faction,
    };
  },

  do_faction_member_remove({ world, player, args: [id, uid] }) {
    const faction = findFaction(world, id);
    const removed = world.player(uid);
    // The member must still belong to the faction named in the request, since they may have left
    // or moved while the list was open.
    if (!faction || !removed || removed.faction !== faction) {
      return { txn: false, msg: 'They have left already.' };
    }
    if (!faction.mayRemove(player, removed)) return { txn: false, msg: "You can't remove them." };
    leaveFaction(world, faction, removed);
    // The faction is handed over explicitly, as the player has just been taken out of it.
    happen(world, 'membership', player, removed, { faction, member: false });
    return { txn: true };
  },

  load_faction_requests({ world, player, args: [id] }) {
    const faction = findFaction(world, id);
    if (!faction || faction !== player.faction)
      return { txn: false, msg: "You aren't in this Faction any more." };
    // Ordinary members get an empty list without is_admin, not an error.
    if (!faction.isRunBy(player)) return { data: { requests: [] } };
    return {
      is_admin: 1,
      data: {
        requests: faction.requests.map(({ id: r_id, by, at }) => ({
          r_id,
          member_id: by.id,
          u_id: by.id,
          link_title: by.name,
          msg: `Level ${by.level}. Would like to join.`,
          ts_string: ago(world.now() - at),
          request_type: 'member',
          connection_type: 0,
        })),
      },
    };
  },

  do_faction_request({ world, player, args: [id, , accepted] }) {
    // Takes the faction from the player, not from the request, so one can only answer requests
    // made to the faction one runs.
    const { faction } = player;
    if (!faction?.isRunBy(player)) return { faction_response: { txn: false, msg: 'You lead nobody here.' } };
    const request = faction.requests.find((one) => String(one.id) === id);
    if (!request) return { faction_response: { txn: false, msg: 'That request is gone already.' } };
    // Room matters only when accepting. A full faction can still turn people away, and a request
    // refused for lack of room stays open.
    if (accepted === '1' && faction.members.size >= MOST_MEMBERS) {
      return { faction_response: { txn: false, msg: 'Your Faction is full.' } };
    }
    // An answered request goes away whatever the answer. Anything but "1" counts as a no.
    faction.requests = faction.requests.filter((one) => one !== request);
    if (accepted === '1') {
      joinFaction(world, faction, request.by);
      happen(world, 'membership', player, request.by, { faction, member: true });
    }
    const outcome = accepted === '1' ? 'is one of you now' : 'has been sent away';
    return { faction_response: { txn: true, msg: sentence`${request.by.name} ${outcome}.` } };
  },

  faction_recruit({ world, player }) {
    const { faction } = player;
    if (!faction) return refuse({ msg: "You aren't in a Faction any more." });
    // Limits the call for members to one an hour for each player, going by the happenings already
    // recorded.
    if (lately(world, player, HOUR, ({ kind }) => kind === 'members_wanted')) {
      return refuse({ msg: 'Your allies know already.' });
    }
    happen(world, 'members_wanted', player, undefined, { faction });
    return { response: { txn: true, msg: 'Your allies have heard that you look for members.' } };
  },

  leave_faction({ world, player }) {
    const { faction } = player;
    if (!faction) return { txn: true, response: 'You have left already.' };
    // A leader can leave only as the last member; otherwise the others would be left without one.
    if (faction.leader === player && faction.members.size > 1) {
      return { txn: false, response: 'Hand the Faction over before you leave it.' };
    }
    leaveFaction(world, faction, player);
    return { txn: true, response: sentence`You have left ${faction.name}.` };
  },

  faction_quest_collect({ player }) {
    // Collects the rewards of all waiting quests at once. An empty list means that an earlier
    // request took them.
    if (player.questsToCollect.length === 0) return { txn: false, msg: 'You have collected these already.' };
    for (const { rewards } of player.questsToCollect) {
      if (rewards.cases) giveCase(player, 'relief', rewards.cases);
      if (rewards.credits) player.earnCredits(rewards.credits);
    }
    // Emptying the list is what keeps the same rewards from being given again.
    player.questsToCollect = [];
    return { txn: true };
  },
});
