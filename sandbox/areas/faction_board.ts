/*
 * Serves a faction's private message board and its activity feed. The board joins calls for help
 * in running boss battles with the stored posts, and the feed filters the faction's deeds by
 * scope. Posting and reading share each member's faction_count: a post raises it for the others,
 * and loading the board sets the reader's back to zero.
 */
import { text } from '../form';
import type { Deed, Faction, Post } from '../world/factions';
import { faceOf } from '../world/record';
import { ago } from '../world/time';
import { answering } from './answering';
import type { PlayerAsk } from './area';
import { findFaction, flagOf } from './faction_records';

const LONGEST = 200;
const EMPTY_BOARD = 'Your Private Message Board is currently empty.';
const EMPTY_FEED = 'Your Feed is currently empty.';

/**
 * A post without a writer speaks for the faction itself, with id 0 and the faction's name. The
 * link fields appear just when the post has a link.
 */
const post = ({ by, words, at, sticky, link }: Post, { name }: Faction, now: number) => ({
  u_id: by?.id ?? 0,
  alias: by?.name ?? name,
  msg: words,
  ts: ago(now - at),
  sticky: sticky ?? false,
  ...(link && { link: 1 as const, ...link }),
});

/** Members who fight something big call for help. */
const calls = (faction: Faction, { world, player }: PlayerAsk) =>
  world.bosses
    .filter(
      (battle) => faction.members.has(battle.owner) && battle.welcomes(player) && !battle.isOver(world.now()),
    )
    .map(({ kind, owner, started }) => ({
      u_id: owner.id,
      alias: owner.name,
      msg: `Help me with ${kind.name}`,
      ts: started,
      link: 1 as const,
      b_id: kind.id,
      uid: owner.id,
    }));

/**
 * A deed with a member behind it becomes a member entry with a portrait; one without is told in
 * the faction's name. Where another faction is involved, its id and name are added for display.
 */
function deed({ by, words, at, to }: Deed, faction: Faction, ask: PlayerAsk) {
  const { world, picture } = ask;
  return {
    type: by ? ('member_feed' as const) : ('faction_feed' as const),
    img: flagOf(faction.flag, ask),
    f_id: faction.id,
    u_id: by?.id ?? 0,
    name: by?.name ?? faction.name,
    ...(by && { u_img: picture(faceOf(by)) }),
    raw_msg: words,
    ...(to && {
      display_faction: true,
      connected_faction_id: to.id,
      connected_faction_name: to.name,
    }),
    ts: ago(world.now() - at),
  };
}

export const factionBoardActions = answering<PlayerAsk>()({
  load_faction_msg_board(ask) {
    const { world, player, picture } = ask;
    const { faction } = player;
    if (!faction) return { txn: false, msg: "You aren't in a Faction any more." };
    // Cleared before the answer is built, so the notifications sent back already show zero.
    player.notifications = { ...player.notifications, faction_count: 0 };
    const { board } = faction;
    // Sorting works on a copy because sort would reorder the faction's own board. Sticky posts
    // count as 1 and others as 0, which puts sticky ones first; the sort is stable, so the board's
    // order holds within both groups.
    const posts = [...board].sort((a, b) => Number(b.sticky ?? false) - Number(a.sticky ?? false));
    // Calls for help go above even the sticky posts.
    const entries = [...calls(faction, ask), ...posts.map((one) => post(one, faction, world.now()))];
    const writers = [...faction.members];
    return {
      social: entries.length ? entries : [{ u_id: 0, alias: faction.name, msg: EMPTY_BOARD, ts: '' }],
      user_images: Object.fromEntries(writers.map((writer) => [writer.id, picture(faceOf(writer))])),
      notifications: player.notifications,
    };
  },

  post_faction_msg_board({ world, player, picture, form }) {
    // Trimming comes before the cut, so leading spaces don't use up the 200 characters, and a
    // message of nothing but spaces is refused below.
    const words = text(form.msg).trim().slice(0, LONGEST);
    if (!player.faction) return { txn: false, msg: "You aren't in a Faction any more." };
    if (!words) return { txn: false };
    player.faction.post({ by: player, words, at: world.now() });
    for (const member of player.faction.members) {
      const { faction_count = 0 } = member.notifications;
      // The writer's own count stays as it is; a member with no count yet starts from 0 and goes
      // to 1.
      if (member !== player)
        member.notifications = { ...member.notifications, faction_count: faction_count + 1 };
    }
    return { txn: true, src: picture(faceOf(player)) };
  },

  load_feed(ask) {
    const { world, player, args } = ask;
    const [id, filter = 'member'] = args;
    const faction = findFaction(world, id);
    if (!faction) return null;
    // A faction that hides its members keeps its feed, public deeds included, to those who belong
    // to it.
    if (faction.hidesMembers && faction !== player.faction) return { locked: true };
    // The filter 'public' lets deeds of every scope through; any other value must match the scope
    // exactly, and 'member' is assumed when none is given.
    const deeds = faction.feed.filter(({ scope }) => filter === 'public' || scope === filter);
    // An empty result still sends one entry, which carries the notice to show.
    return {
      feed: deeds.length ? deeds.map((one) => deed(one, faction, ask)) : [{ empty: true, msg: EMPTY_FEED }],
    };
  },
});
