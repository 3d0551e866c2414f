/*
 * Builds the records that the faction screens receive: the home screen's summary, rows of a list,
 * a full profile with its quests, and single members. Each builder takes the ask, which carries
 * the world, the player who asks and the picture function, and returns a plain object without
 * altering the faction. What the asking player may see depends on whether the faction is their
 * own, compared by identity. Parts that don't apply are mostly left out of the record by a
 * conditional spread, so readers of a record have to expect absent fields.
 */
import { CASES } from '../world/cases';
import { type Faction, type FactionQuest, MOST_MEMBERS } from '../world/factions';
import type { Player } from '../world/player';
import { counted, faceOf, grouped, type Picture } from '../world/record';
import { DAY } from '../world/time';
import type { World } from '../world/world';
import type { Ask, PlayerAsk } from './area';

export const flagOf = (flag: number, { picture }: Ask): string => picture(`flags/flag_${flag}.png`);

/**
 * Ids arrive as text, so the faction's id is turned into text before comparing. The match is
 * exact: "07" doesn't find faction 7, and a missing id finds nothing.
 */
export const findFaction = ({ factions }: World, id?: string): Faction | undefined =>
  factions.find((faction) => String(faction.id) === id);

const divisionOf = ({ division }: Faction): string => (division === 1 ? 'Modern' : 'Traditional');

/** In the shape that requests have. Lists of factions name some fields otherwise. */
export const pending = (ask: PlayerAsk) =>
  ask.world.factions
    .filter(({ requests }) => requests.some(({ by }) => by === ask.player))
    .map((faction) => ({
      id: faction.id,
      tag: faction.tag,
      name: faction.name,
      src: flagOf(faction.flag, ask),
      qty: faction.members.size,
      div: divisionOf(faction),
    }));

export const listed = (faction: Faction, ask: PlayerAsk) => ({
  f_id: faction.id,
  tag: faction.tag,
  name: faction.name,
  flag: flagOf(faction.flag, ask),
  size: `${faction.members.size}/${MOST_MEMBERS}`,
  division: divisionOf(faction),
  ext_msg: faction.publicWords,
  in_faction: faction === ask.player.faction ? 1 : '',
});

/** What the home screen shows of the player's faction, and the rewards of its quests that wait. */
export function factionAtHome(ask: PlayerAsk) {
  const { player, picture } = ask;
  const { faction, questsToCollect } = player;
  // Without a faction the answer ends here with the pending requests; the war and the quest
  // rewards aren't looked at.
  if (!faction) return { faction: { in_faction: false as const, requests: pending(ask) } };
  return {
    faction: {
      in_faction: true as const,
      faction_id: faction.id,
      faction_name: faction.name,
      faction_tag: faction.tag,
      ...(faction.quest && { faction_quest_active: true as const }),
      war: warAtHome(ask),
    },
    ...(questsToCollect.length > 0 && {
      faction_quest_reward: {
        rewards: questsToCollect.flatMap(({ title, rewards }) =>
          rewardList(rewards, picture).map(({ image, qty }) => ({
            quest_title: title,
            reward_image: image,
            reward_qty: qty,
          })),
        ),
        event_info: { quests_complete: questsToCollect.length, faction_id: faction.id },
      },
    }),
  };
}

/**
 * Describes the current war for the player, not for the faction: can_join is false for one who is
 * enrolled even while the war still takes more.
 */
function warAtHome({ world, player }: PlayerAsk) {
  const { current: war } = world.wars;
  const is_enrolled = Boolean(war.fighter(player));
  return {
    is_enrolled,
    can_join: !is_enrolled && war.takesMore,
    started: war.isActive,
    time: war.left,
    start_time: war.start,
  };
}

/**
 * An amount of zero or none gives no entry, so { cases: 2, credits: 0 } yields one entry with qty
 * 2, and a quest without either yields an empty list.
 */
const rewardList = ({ cases, credits }: FactionQuest['rewards'], picture: Picture) => [
  ...(cases ? [{ title: CASES.relief.name, image: picture(CASES.relief.image), qty: cases }] : []),
  ...(credits ? [{ title: 'Relief Credits', image: picture('un_coin_200x200.png'), qty: credits }] : []),
];

function questRecord(quest: FactionQuest, num: number, { player, picture }: PlayerAsk) {
  const { helpers, done, goal } = quest;
  // Rounded down so that 100 appears only once the goal is reached: 299 of 300 gives 99. The goal
  // must not be zero.
  const percent = Math.floor((100 * done) / goal);
  // Helping ends with the quest, so a helper of a complete quest is no longer assisting, though
  // my_actions keeps their count.
  const assisting = helpers.has(player) && done < goal;
  return {
    id: quest.id,
    num,
    title: quest.title,
    desc: quest.desc,
    locked: quest.locked ?? false,
    state: done < goal ? ('active' as const) : ('complete' as const),
    progress: done,
    goal,
    percent,
    my_actions: helpers.get(player),
    has_contrib: helpers.size > 0,
    contrib_members: helpers.size,
    contrib: [...helpers].map(([helper, count]) => ({
      contrib_id: helper.id,
      contrib_img: picture(faceOf(helper)),
      contrib_name: helper.name,
      contrib_count: count,
      contrib_percent: `${Math.floor((100 * count) / goal)}%`,
    })),
    is_assisting: assisting,
    rewards: rewardList(quest.rewards, picture),
  };
}

/**
 * Returns an empty object for a faction without quests, which adds nothing when profile spreads
 * it.
 */
function questBlock(faction: Faction, ask: PlayerAsk) {
  const { quests, eventEnds } = faction;
  if (quests.length === 0) return {};
  // Once the event is over, time_left and event_active are left out, but the quests and their
  // counts stay.
  const left = eventEnds - ask.world.now();
  return {
    faction_quest: {
      quests: quests.map((quest, index) => questRecord(quest, index + 1, ask)),
      event_info: {
        ...(left > 0 && { time_left: left, event_active: true }),
        complete_quests: quests.filter(({ done, goal }) => done >= goal).length,
        total_quests: String(quests.length),
      },
    },
  };
}

export function profile(faction: Faction, ask: PlayerAsk) {
  const { world, player, picture } = ask;
  // Decides about the internal message, the alerts and the quests: outsiders get none of these
  // fields.
  const own = faction === player.faction;
  // Without points this season the whole block of ranks and awards is left out. With 30,000
  // points, day_pts is 750, day_percent 37 and season_percent 50. The rank counts the factions
  // with more points last season and adds one, so equal totals share a rank. Awards follow from
  // the id: faction 5 gets 2, 3 and 0 ribbons for places 1 to 3.
  const points = faction.seasonPoints;
  const war = world.wars.current;
  return {
    f_id: faction.id,
    name: faction.name,
    tag: faction.tag,
    flag: flagOf(faction.flag, ask),
    ext_msg: faction.publicWords,
    ...(own && {
      int_msg: faction.ownWords,
      faction_alerts: player.notifications.faction_count || undefined,
    }),
    capacity: `${faction.members.size}/${MOST_MEMBERS}`,
    age: `${counted(Math.floor((world.now() - faction.founded) / DAY), 'day')} ago`,
    div: divisionOf(faction),
    recruiting: faction.recruiting ? '1' : '0',
    is_in_faction: own,
    can_request_join: !faction.requests.some(({ by }) => by === player),
    auto_invite: faction.takesEverybody,
    leader: faction.leader.name,
    leader_id: faction.leader.id,
    leader_src: picture(faceOf(faction.leader)),
    is_civil_war: faction.civilWar,
    ...(points > 0 && {
      faction_rank:
        1 + world.factions.filter((other) => other.lastSeasonPoints > faction.lastSeasonPoints).length,
      day_pts: grouped(points / 40),
      max_day_pts: '2,000',
      day_percent: Math.min(100, Math.floor(points / 800)),
      season_pts: grouped(points),
      max_season_pts: '60,000',
      season_percent: Math.floor(points / 600),
      alltime_pts: grouped(points + faction.earlierPoints),
      awards: [1, 2, 3].map((place) => ({
        path: `rank_ribbon_${place}.png`,
        count: (faction.id + place) % 4,
      })),
    }),
    war_data: {
      is_active: war.isActive,
      // Members see whether they are in it themselves.
      enrolled: own ? Boolean(war.fighter(player)) : war.sides.has(faction),
      start_ts: war.start,
      end_ts: war.end,
    },
    ...(own && questBlock(faction, ask)),
  };
}

/**
 * The daily and season figures are worked out from the id, not from anything the player did, so
 * they stay the same on each request. Player 10 gets 40 + 370 = 410 for the day and 600 + 6110 =
 * 6710 for the season.
 */
export const member = (player: Player, { world, picture }: Ask) => ({
  u_id: player.id,
  name: player.name,
  src: picture(faceOf(player)),
  status: player.health.value === 0 ? 'death-skull' : '',
  war_status: Boolean(world.wars.current.fighter(player)),
  online_status: world.isOnline(player) ? ('online' as const) : ('' as const),
  daily: 40 + ((player.id * 37) % 900),
  season: grouped(600 + ((player.id * 611) % 9_000)),
});
