/*
 * Tells a player what others did to them, what their allies are up to and what the news posts say.
 * History and feed both draw on happenings: stories words those done to the player, calls words
 * those told to them, and feed adds events worked out from how the allies stand now. Deleting
 * history takes nothing out of the record: it puts ids into player.forgotten, and historyOf leaves
 * those out.
 */
import type { FeedEntry, HistoryEntry } from '../../src/contract/news';
import { text } from '../form';
import { sentence } from '../sentence';
import { canBoost } from '../world/boosts';
import { canGift } from '../world/gifts';
import { findItem } from '../world/goods';
import { type Deeds, doneTo, type Happening, toldTo } from '../world/happenings';
import { placeWith } from '../world/places';
import type { Player } from '../world/player';
import { faceOf, grouped } from '../world/record';
import { DAY, HOUR } from '../world/time';
import { answering } from './answering';
import type { PlayerAsk } from './area';

const LISTED = 100;
const EVENTS = [
  'all',
  'quest_help',
  'minigame_help',
  'request',
  'share',
  'battle_update',
  'boss',
  'general_update',
  'factions',
];

const profileLink = ({ id, name }: Player): string =>
  sentence`<a href="#" class="view-profile-action" id="view_${id}">${name}</a>`;

/**
 * player has to be the one whose job it is: the reader when their own job was helped with, the
 * caller when help is wanted.
 */
const jobName = (player: Player, id: string): string =>
  placeWith(player, id)?.jobs.find((job) => job.id === id)?.name ?? 'an outbreak';

/**
 * The kinds of happening that reach the history. stories has to hold an entry for each or it does
 * not compile, and historyOf asks for the keys of stories, so a new kind needs no third change.
 */
type Kept =
  | 'attack'
  | 'trapped'
  | 'punch'
  | 'bounty'
  | 'joined'
  | 'boost'
  | 'gift'
  | 'help'
  | 'turns_help'
  | 'membership';
type Story<K extends Kept> = (news: Happening<K>, player: Player) => HistoryEntry;

const avenge = ({ by }: Happening) => ({ act: { type: 'attack-user' as const }, tu_id: by.id });

/** How each deed is told to the one it was done to. */
const stories: { [K in Kept]: Story<K> } = {
  // won is told from the attacker's side: true means that the reader lost.
  attack: (news) => ({
    type: 'attack',
    title: news.won ? 'You were beaten' : 'Attack fended off',
    msg: news.won
      ? `${profileLink(news.by)} beat you and took $${grouped(news.cash)}.`
      : `${profileLink(news.by)} attacked you, and lost.`,
    ...avenge(news),
  }),
  // The join repeats the "your", so that the traps net and pit read "your net and your pit".
  trapped: (news) => ({
    type: 'counterattack',
    title: 'Caught in the act',
    msg: `${profileLink(news.by)} ran into your ${news.traps.join(' and your ')}, and lost ${news.lost} health.`,
    ...avenge(news),
  }),
  punch: (news) => ({
    type: 'punch',
    title: 'On the nose',
    msg: `${profileLink(news.by)} punched you.`,
    ...avenge(news),
  }),
  bounty: (news) => ({
    type: 'bounty',
    title: 'You are wanted',
    msg: `${profileLink(news.by)} put $${grouped(news.amount)} on your head.`,
    ...avenge(news),
  }),
  joined: ({ by }) => ({
    type: 'invite',
    title: 'Your squad has grown',
    msg: `${profileLink(by)} fights at your side now.`,
  }),
  boost: ({ by, boost }) => ({
    type: boost === 1 ? 'energy_boosts_send' : 'stamina_boosts_send',
    title: 'A boost for you',
    msg: `${profileLink(by)} sent you ${boost === 1 ? 'an energy' : 'a stamina'} boost.`,
  }),
  // The ! holds as long as gifts are items that findItem knows; an unknown one would throw, and
  // the whole history with it.
  gift: ({ by, item }) => ({
    type: 'gift',
    title: 'A gift for you',
    msg: `${profileLink(by)} sent you: ${findItem(item)!.name}.`,
  }),
  help: ({ by, job }, player) => ({
    type: 'quest_help',
    title: 'A hand for you',
    msg: `${profileLink(by)} helped you with "${jobName(player, job)}".`,
  }),
  turns_help: ({ by, game }) => ({
    type: 'minigame_help',
    title: 'A hand for you',
    msg: `${profileLink(by)} helped you in ${game.name}.`,
  }),
  membership: ({ by, faction, member }) => ({
    type: 'faction',
    title: member ? 'You are in' : 'You are out',
    msg: profileLink(by) + sentence` ${member ? 'took you into' : 'put you out of'} ${faction.name}.`,
  }),
};

const historyOf = ({ world, player }: PlayerAsk): Happening<Kept>[] =>
  doneTo(world, player, ...(Object.keys(stories) as Kept[])).filter(({ id }) => !player.forgotten.has(id));

/**
 * The cast is needed because TypeScript does not tie the story looked up to the kind of this news.
 * The mapped type of stories makes sure that they match.
 */
const told = <K extends Kept>(news: Happening<K>, player: Player): HistoryEntry =>
  (stories[news.kind] as Story<K>)(news, player);

function history(ask: PlayerAsk) {
  const { player } = ask;
  // full_ts joins time and id, as in 1700-12. delete_history_message reads the id back from behind
  // the dash, so the two have to change together.
  const activity = historyOf(ask)
    .slice(0, LISTED)
    .map((news) => ({
      u_id: news.by.id,
      ts: news.at,
      full_ts: `${news.at}-${news.id}`,
      ...told(news, player),
    }));
  const nothing = { title: 'Empty List', msg: 'Nothing has happened to you lately.' };
  return {
    activity: activity.length > 0 ? activity : [nothing],
    notifications: player.notifications,
  };
}

/** An event of the feed, before the face and the name of its player are put to it. */
interface Event extends FeedEntry {
  by: Player;
}

/**
 * The keys are optional: callsTo skips a happening whose kind has no entry.
 */
type Called = { [K in keyof Deeds]?: (news: Happening<K>, ask: PlayerAsk) => FeedEntry };

/** What players can do for those who call. */
const calls: Called = {
  help_wanted: ({ by, job, helpers }, { player }) => ({
    event: 'quest_help',
    type: 'quest-help',
    id: `quest_${by.id}_${job}`,
    msg: `needs a hand with "${jobName(by, job)}".`,
    act: { link: true, disabled: helpers.includes(player) },
  }),
  // The time is part of the id, so that calls made by one player for one game at different times
  // stay apart.
  turns_wanted: ({ by, at, game, helpers }, { player }) => ({
    event: 'minigame_help',
    type: 'minigame-help',
    id: `minigame_${game.id}_${by.id}_${at}`,
    msg: `needs another ${game.unit} for ${game.name}.`,
    act: { link: true, disabled: helpers.includes(player) },
  }),
  boost_wanted: ({ by, boost }, { world, player }) => ({
    event: 'request',
    type: 'request-boost',
    id: `boost_${by.id}`,
    msg: `asks for ${boost === 1 ? 'an energy' : 'a stamina'} boost.`,
    act: {
      key: boost === 1 ? 'energy' : 'stamina',
      link: true,
      disabled: !canBoost(world, player, by, boost),
    },
  }),
  // The offer stays in the feed but is disabled once its time is up or the reader has taken from
  // it.
  boost_offer: ({ by, until, takers }, { world, player }) => ({
    event: 'boost_share',
    type: 'boost',
    id: `boost_${by.id}`,
    msg: 'shares some adrenaline with you.',
    act: { link: true, disabled: until <= world.now() || takers.includes(player) },
  }),
  // This event brings no id, so the view id that feed puts first stays in place.
  members_wanted: ({ faction }) => ({
    event: 'factions',
    msg: 'looks for members:',
    display_faction: true,
    connected_faction_id: faction.id,
    connected_faction_name: faction.name,
  }),
};

/** The filter of a kind of event that has another name there. */
const groups: Record<string, string> = { boost_share: 'share' };

function callsTo(ask: PlayerAsk): Event[] {
  return toldTo(ask.world, ask.player).flatMap((news) => {
    const call = calls[news.kind] as ((news: Happening, ask: PlayerAsk) => FeedEntry) | undefined;
    return call ? [{ by: news.by, ts: news.at, ...call(news, ask) }] : [];
  });
}

/**
 * Tells of the first wish alone; the length test before it is what makes wishlist[0]! hold. The
 * time is reckoned from now, so a wish is two hours old whenever the feed is read.
 */
const wishesTo = ({ world, player }: PlayerAsk): Event[] =>
  player.allies
    .filter((ally) => ally.wishlist.length > 0 && canGift(world, player, ally))
    .map((ally) => ({
      by: ally,
      ts: world.now() - 2 * HOUR,
      event: 'request',
      type: 'gift-wishlist-send',
      id: `wish_0_${ally.id}`,
      msg: `wishes for: ${findItem(ally.wishlist[0]!)!.name}.`,
      act: { link: true },
    }));

/** How allies fare in their fights: whoever beat them can be paid back. */
const fightsOfAllies = ({ world, player }: PlayerAsk): Event[] =>
  player.allies.flatMap((ally) =>
    doneTo(world, ally, 'attack')
      .filter(({ won, by }) => won && by !== player && !player.allies.includes(by))
      .slice(0, 2)
      .map(({ by, at }) => ({
        by: ally,
        ts: at,
        event: 'battle_update',
        type: 'attack-help',
        id: `attack_${by.id}`,
        tu_id: by.id,
        msg: `was beaten by ${by.name}.`,
        act: { link: true },
      })),
  );

const bossesOfAllies = ({ world, player }: PlayerAsk): Event[] =>
  world.bosses
    .filter((battle) => player.allies.includes(battle.owner) && !battle.isOver(world.now()))
    .map(({ kind, owner, started }) => ({
      by: owner,
      ts: started,
      event: 'boss',
      type: 'boss-view',
      id: `boss_${kind.id}_${owner.id}_${started}`,
      msg: `stands against ${kind.name}.`,
      act: { link: true },
    }));

/**
 * Allies on level 1 are left out, and of the others just the present level is told, with the time
 * since when they have had it.
 */
const newLevels = ({ player }: PlayerAsk): Event[] =>
  player.allies
    .filter(({ level }) => level > 1)
    .map((ally) => ({
      by: ally,
      ts: ally.levelSince,
      event: 'general_update',
      type: 'view-profile',
      msg: `reached level ${ally.level}.`,
    }));

function feed(ask: PlayerAsk) {
  const { player, picture, args } = ask;
  // A missing filter and 'all' both leave wanted undefined, which lets everything through.
  const wanted = args[1] && args[1] !== 'all' ? args[1] : undefined;
  // The filter goes by the group name where an event has one: boost_share is found under 'share'.
  // Sorting comes before the cut, so that the 100 kept are the newest of all five sources
  // together. The entry is spread last, so that an id of its own wins over the view id.
  const entries = [callsTo, wishesTo, fightsOfAllies, bossesOfAllies, newLevels]
    .flatMap((events) => events(ask))
    .filter(({ event }) => !wanted || (groups[String(event)] ?? event) === wanted)
    .sort((one, other) => Number(other.ts) - Number(one.ts))
    .slice(0, LISTED)
    .map(({ by, ...entry }) => ({
      u_id: by.id,
      alias: by.name,
      u_img_src: picture(faceOf(by)),
      id: `view_${by.id}`,
      ...entry,
    }));
  // Stands in when a filter finds nothing; without a filter, an empty feed goes out as an empty
  // list.
  const nothing = { msg: 'Your Feed is currently empty.', ts: ask.world.now(), event: 'general_update' };
  return {
    social: wanted && entries.length === 0 ? [nothing] : entries,
    filter_events: EVENTS,
    notifications: player.notifications,
  };
}

/**
 * age is in days before the start of the world, so the posts keep their time while the clock runs:
 * 2 means two days before it.
 */
const POSTS = [
  {
    group: 'game',
    title: 'The relief line holds',
    msg: 'Blitz hours are back: bounties pay more while the sirens sound. Tell us how it went at https://forum.tessaroplay.test/board/morvaine',
    age: 0.2,
  },
  {
    group: 'mobile',
    title: 'Version 3.17',
    msg: 'News, boards and the squad have moved closer together. Something broken? Write to help@tessaroplay.test',
    age: 2,
  },
  {
    group: 'game',
    title: 'Raiders at Harrow Docks',
    msg: 'Somebody has cut the fence again. Go in pairs, and read www.tessaroplay.test/morvaine before you do.',
    age: 6,
  },
];

/**
 * The group is fixed when the table of actions is built, and the inner function runs for each
 * request. Without a group all posts pass.
 */
const posts =
  (group?: string) =>
  ({ world, player }: PlayerAsk) => ({
    posts: POSTS.filter((post) => !group || post.group === group).map(({ title, msg, age }) => ({
      title,
      msg,
      ts: Math.floor(world.started - age * DAY),
    })),
    notifications: player.notifications,
  });

/** What the staff can do with the device that it plays on. */
const STAFF_OPTIONS = `
  <button class="forum_button" data-option="1">Start afresh</button><br>
  <input id="forum_button_data" placeholder="Account"><button class="forum_button" data-option="2">Start as this account</button><br>
  <button class="forum_button" data-option="3">Watch the console</button>`;

export const newsActions = answering<PlayerAsk>()({
  show_forum({ player, form }) {
    // An option that comes back is echoed, together with whether the player is staff; it is not
    // carried out here. Without an option, staff get the buttons and others the plain staff value.
    if (form.option) return { response: player.staff, option: text(form.option) };
    return { response: player.staff && STAFF_OPTIONS };
  },

  load_social_new: feed,
  load_news_new: history,
  load_all_news: posts(),
  load_mobile_news: posts('mobile'),
  load_game_news: posts('game'),

  delete_history_message({ player, args }) {
    // The id is the part behind the dash in the last argument: 1700-12 forgets 12.
    player.forgotten.add(Number(args.at(-1)?.split('-')[1]));
    return { txn: true };
  },

  delete_all_history_messages(ask) {
    // Goes through the whole history and not just the 100 listed, so that older entries do not
    // move up into the emptied list.
    for (const { id } of historyOf(ask)) ask.player.forgotten.add(id);
    return { txn: true };
  },
});
