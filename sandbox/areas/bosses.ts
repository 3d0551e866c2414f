/*
 * Runs boss battles from waking a boss to collecting its reward. An action finds the battle, goes
 * through the reasons to refuse, changes battle and player in place, and answers with the outcome
 * next to a record of the battle; that record has to be built after the changes to show them.
 * Battles are kept in world.bosses in the order of waking, and lookups for the latest one rely on
 * it. Blows and heals both count as actions, which later set the chance of a superior find in a
 * raid.
 */
import type { BossRequirement } from '../../src/contract/bosses';
import { text } from '../form';
import { sentence } from '../sentence';
import {
  BossBattle,
  type BossKind,
  bossKinds,
  canRaid,
  canWake,
  HEAL,
  hit,
  NORMAL,
  POWER,
  type PowerAttack,
  powerAttacks,
  powerOf,
  superiorFinds,
} from '../world/bosses';
import { addTo } from '../world/counts';
import { oneOf } from '../world/dice';
import { eventState } from '../world/events';
import { isWeak } from '../world/fights';
import { type Item, pictureOf } from '../world/goods';
import { happen } from '../world/happenings';
import type { Player } from '../world/player';
import { countRaid } from '../world/raids';
import { grouped } from '../world/record';
import { DAY } from '../world/time';
import type { World } from '../world/world';
import { answering } from './answering';
import type { PlayerAsk } from './area';
import { battleOf, battlesOf, inviteFields, participation, sharedFields } from './boss_records';
import { missingKeys, raidEvent, raidGains } from './raid_records';
import { callMedic } from './refills';

/** How many blows bring something. */
const FINDS = 0.2;
/** In credits. */
const EXTENSION = 4;
/** In seconds, after its time was up. */
const LOST_STAYS = DAY;
/**
 * Also the answer when no battle matches the request, which is why it comes without a record of
 * one.
 */
const NEVER = { response: { txn: false, msg: 'This battle is over.' } };

export const bossPicture = (name: string): string => `bosses/${name.toLowerCase().replaceAll(' ', '_')}.png`;

/** One boss as a list or the battle screen shows it. */
function bossRecord(ask: PlayerAsk, kind: BossKind, battle?: BossBattle) {
  const { world, player, picture: address } = ask;
  const now = world.now();
  const src = address(bossPicture(kind.name));
  // Without a battle the record describes a boss that the player could wake: full health, all of
  // its time left and themselves as the owner.
  const action = battle?.actionFor(player, now) ?? 'start';
  // A beaten one can be woken again at once.
  const left = action === 'locked' ? 0 : (battle?.left(now) ?? kind.lasts);
  // A rest is stored as the time at which it ends, so one that has passed would come out negative
  // without the lower bound of 0.
  const next = Math.max(0, (battle?.rests.get(player) ?? 0) - now);
  const dealt = battle?.damage.get(player) ?? 0;
  // Locks matter only for waking a boss. A battle that exists shows none, even to a helper below
  // the boss's level.
  const locks = battle ? [] : locksOf(ask, kind);
  // Either false or a list with at least one reason, so that an empty list isn't taken for a lock.
  const locked = locks.length > 0 && locks;
  const power = powerOf(player, kind);
  // The health rate is rounded up: a boss with 1 health left out of 9,000 shows 1 percent, and 0
  // appears only when nothing is left.
  return {
    id: kind.id,
    u_id: battle?.owner.id ?? player.id,
    s_ts: battle?.started ?? 0,
    type: kind.type,
    action: locked ? 'disabled' : action,
    is_owner: !battle || battle.owner === player,
    owner: battle?.owner.name,
    name: kind.name,
    lvl: `Level ${kind.level}`,
    unlocked: !locked,
    locked,
    src,
    src_lg: src,
    dsrc_lg: src,
    att: kind.attack,
    def: kind.defense,
    health: {
      hp: battle?.health ?? kind.health,
      max: kind.health,
      rate: Math.ceil(((battle?.health ?? kind.health) * 100) / kind.health),
    },
    timer: { time: left, next_time: next },
    ts: '',
    next_ts: '',
    stamina: {
      normal: NORMAL.max,
      power: POWER.max,
      last_normal: false as const,
      last_power: false as const,
    },
    power: { name: power.name, image: power.image },
    contrib: { dmg: grouped(dealt), cash: 0, xp: 0, inv: [] },
    ...(battle && sharedFields(ask, battle)),
    ...(kind.type === 'raid' && {
      energy: { min_heal_value: HEAL.min, max_heal_value: HEAL.max, last_heal: false as const },
      raid_object: battle && {
        _id: battle.invite,
        boss_id: kind.id,
        user_id: battle.owner.id,
        start_ts: battle.started,
        defense: battle.party,
        max_defense: battle.maxParty,
        dead: Number(battle.isDead),
        owner_alias: battle.owner.name,
        num_helpers: battle.damage.size,
        ...inviteFields(battle),
      },
    }),
  };
}

/**
 * Both kinds of reason can stand in the list together. A player whose level equals the boss's is
 * let through, and keys are asked for only where the boss needs them.
 */
function locksOf(ask: PlayerAsk, kind: BossKind): BossRequirement[] {
  const tooYoung = kind.level > ask.player.level && {
    title: 'Level Restriction',
    subtitle: `Level ${kind.level} Required`,
    category: 'level',
    path: 'lock_150x150.png',
    alt_path: 'lock_150x150.png',
  };
  return [...(tooYoung ? [tooYoung] : []), ...(kind.keyed ? missingKeys(ask) : [])];
}

/** Where the player has fought, until nothing waits for them there. A lost battle stays until its boss wakes again. */
function joinedBy({ world, player }: PlayerAsk): BossBattle[] {
  const now = world.now();
  // Filtering keeps the order of waking, so the last match is the newest battle with this boss and
  // owner. If that is another one, this battle has been replaced.
  const isReplaced = (battle: BossBattle) =>
    world.bosses.filter(({ kind, owner }) => kind === battle.kind && owner === battle.owner).at(-1) !==
    battle;
  // A lost battle stays for a day at most, which leaves time to extend it if it isn't a raid. One
  // that is locked for the player has nothing more to offer them and is left out.
  return world.bosses.filter(
    (battle) =>
      battle.damage.has(player) &&
      battle.actionFor(player, now) !== 'locked' &&
      !(battle.isLost(now) && (isReplaced(battle) || battle.ended(now) > LOST_STAYS)),
  );
}

/** Those of the player, those of their allies that still go on, and what they could wake. */
function list(ask: PlayerAsk, type: string) {
  const { world, player } = ask;
  const now = world.now();
  // Not a type of boss but a list of its own: what the allies have running, whatever the type,
  // including battles that the player has joined.
  if (type === 'squad') {
    const allies = world.bosses.filter(
      (battle) => player.allies.includes(battle.owner) && !battle.isOver(now),
    );
    return allies.map((battle) => bossRecord(ask, battle.kind, battle));
  }
  const shown = bossKinds.filter((kind) => kind.type === type);
  const joined = joinedBy(ask).filter(({ kind }) => shown.includes(kind));
  // A lost battle doesn't count here, so its boss is listed twice: once as lost, and once more as
  // one that can be woken. A battle that runs or waits to be collected keeps its boss from being
  // offered again.
  const own = new Set(
    joined.filter((battle) => battle.owner === player && !battle.isLost(now)).map(({ kind }) => kind),
  );
  // Battles that the player has joined are taken out, as they are in the list already.
  const helped = world.bosses.filter(
    (battle) =>
      shown.includes(battle.kind) &&
      !joined.includes(battle) &&
      !battle.isOver(now) &&
      (battle.isPublic || player.allies.includes(battle.owner)),
  );
  return [
    ...joined.map((battle) => bossRecord(ask, battle.kind, battle)),
    ...shown.filter((kind) => !own.has(kind)).map((kind) => bossRecord(ask, kind)),
    ...helped.map((battle) => bossRecord(ask, battle.kind, battle)),
  ];
}

/** The player's own battle with a boss, or the one that they could begin. */
export function ownBattle(ask: PlayerAsk, id: number) {
  // The id has to be that of a known boss; for any other the record below couldn't be built.
  const kind = bossKinds.find((one) => one.id === id)!;
  const now = ask.world.now();
  const running = joinedBy(ask).find(
    (battle) => battle.kind === kind && battle.owner === ask.player && !battle.isLost(now),
  );
  return bossRecord(ask, kind, running);
}

function activeCounts(ask: PlayerAsk) {
  const { world, player } = ask;
  const now = world.now();
  // Lost battles still appear in the lists, but they don't count as active.
  const joined = joinedBy(ask).filter((battle) => !battle.isLost(now));
  const count = (type: string) => joined.filter(({ kind }) => kind.type === type).length;
  const allies = world.bosses.filter(
    (battle) => player.allies.includes(battle.owner) && !battle.isOver(now),
  ).length;
  return {
    single: { count: count('single') },
    coop: { count: count('coop'), can_start: canWake(player, 'coop') },
    world: { count: count('world') },
    raid: { count: count('raid'), event: eventState(world, 'raid').active && canRaid(player) },
    ally: { count: allies },
  };
}

export const bossList = (ask: PlayerAsk, type = 'coop') => ({
  bosses: list(ask, type),
  init_type: type,
  active_count: activeCounts(ask),
  ...(type === 'raid' && raidEvent(ask)),
});

/**
 * Unlike NEVER, this sends the battle as it stands now along with the reason.
 */
const refused = (ask: PlayerAsk, battle: BossBattle, code: string, msg: string) => ({
  response: { txn: false as const, code, msg },
  boss: bossRecord(ask, battle.kind, battle),
});

/** Why this player can do nothing for a battle, if there is a reason. */
function refusalOf(ask: PlayerAsk, battle: BossBattle) {
  const { world, player, form } = ask;
  // Asked first, so a finished battle is reported as over even to somebody who wouldn't have been
  // let in.
  if (battle.isOver(world.now())) return refused(ask, battle, 'over', 'This battle is over.');
  // The invite is read from the form of each request, so a guest who isn't an ally has to send it
  // with every blow or heal.
  if (battle.welcomes(player, text(form.invite))) return undefined;
  return refused(
    ask,
    battle,
    'not_an_ally',
    sentence`Only allies of ${battle.owner.name} can fight this boss.`,
  );
}

/** One of them is the player's now. */
function takeOne({ world, player }: PlayerAsk, finds: Item[]): Item {
  // The list must not be empty: the item's id is read right after this.
  const item = oneOf(finds, world.random)!;
  addTo(player.items, item.id);
  return item;
}

/** Now and then a boss loses something. */
function loot(ask: PlayerAsk, { finds }: BossKind) {
  // A draw of 0.2 or more brings nothing, which is about four blows in five. The undefined then
  // adds no field when it is spread into the answer.
  if (ask.world.random() >= FINDS) return undefined;
  const item = takeOne(ask, finds);
  const { name, attack: att, defense: def } = item;
  return { inv_out: [{ src: ask.picture(pictureOf(item)), name, qty: 1, att, def }] };
}

/**
 * Normal and power attacks share this path and differ only in their stamina limits and the special
 * attack. All refusals come before stamina is spent, so a blow that is turned down costs none.
 */
function act(ask: PlayerAsk, power: boolean) {
  const { world, player, args } = ask;
  const [id, owner, started, wanted] = args;
  const battle = battleOf(ask, id, owner, started);
  if (!battle) return NEVER;
  const refuse = (code: string, msg: string) => refused(ask, battle, code, msg);
  const refusal = refusalOf(ask, battle);
  if (refusal) return refusal;
  // Binds helpers, not the owner. It looks at the damage dealt so far, so with a limit of 100 a
  // helper at 90 may strike once more and go beyond it.
  if (battle.owner !== player && (battle.damage.get(player) ?? 0) >= battle.helperLimit)
    return refuse('enough', 'You have dealt as much damage as a helper may.');
  if ((battle.rests.get(player) ?? 0) > world.now()) return refuse('rest', 'You need a rest first.');
  const limits = power ? POWER : NORMAL;
  // A missing or unreadable amount counts as 0 and is raised to the least that such a blow takes;
  // one that is too high is cut to the most.
  const stamina = Math.min(limits.max, Math.max(limits.min, Number(wanted) || 0));
  // Only compared here and spent further down, because the player may still turn out too weak.
  if (player.stamina.value < stamina) return refuse('stamina', 'You are out of stamina.');
  const raid = battle.kind.type === 'raid';
  // Comes before the check for weakness, so that what the medic does counts there. Raids skip both
  // steps.
  const patched = !raid && callMedic(player);
  if (!raid && isWeak(player)) return refuse('heal', 'You are too weak to fight.');
  player.stamina.spend(stamina);

  // Has to be read before the blow: once the player stands in the damage map, a first blow can't
  // be told from a later one.
  const isNew = !battle.damage.has(player);
  // Kept from before the blow is counted, so that raidGains can compare it with what the player
  // holds afterwards.
  const { tokens: before } = player.raids;
  const special = power ? powerOf(player, battle.kind) : undefined;
  const { damage, hurt, partyLoss } = hit(world, battle, player, stamina, special);
  if (raid) countRaid(world, player, 'attack');
  const gps = player.gamerPoints.earn('boss_attacked');
  if (isNew && battle.owner !== player) player.gamerPoints.earn('friend_helped');
  // With 5 stamina against a boss of level 10 this gives 10 XP, and the cash below comes to 5 * 10
  // * 12 = $600. Neither depends on the damage dealt.
  const xp = stamina * 2;
  const cash = stamina * battle.kind.level * 12;
  player.cash += cash;
  player.learn(xp);
  battle.count(player, world.now(), { taken: hurt + partyLoss, cash, experience: xp });
  const found = loot(ask, battle.kind);
  // The battle is asked again whether it is over, since this blow may have ended it; only one that
  // goes on gets `cont`. `num` tells the new number of fighters and comes with a player's first
  // blow alone.
  return {
    response: {
      txn: true as const,
      ...(!battle.isOver(world.now()) && { cont: true as const }),
      ...(isNew && { num: battle.damage.size }),
      stam: stamina,
      dam: damage,
      cash: grouped(cash),
      xp,
      ...(gps > 0 && { gps }),
      ...(hurt > 0 && { hp: hurt }),
      ...(partyLoss > 0 && { raid_health_loss: partyLoss }),
      ...(raid && raidGains(ask, before)),
      ...patched,
      ...found,
    },
    boss: bossRecord(ask, battle.kind, battle),
  };
}

/** What a raid's reward holds: the more somebody has done in it, the likelier it is a superior find. */
function raidLoot(ask: PlayerAsk, battle: BossBattle) {
  // Two actions out of the eight needed give a chance of 25 percent, and eight or more make a
  // superior find certain. Otherwise the item comes from the boss's own finds.
  const { min_actions_percent_progress: chance } = participation(battle, ask.player);
  const item = takeOne(ask, ask.world.random() * 100 < chance ? superiorFinds : battle.kind.finds);
  return [{ src: ask.picture(pictureOf(item)), name: item.name }];
}

const collect = (ask: PlayerAsk) => {
  const { world, player, args } = ask;
  // If the request leaves out the start time, all battles with this boss and owner are looked
  // through, and the oldest that can be collected is taken.
  const battles = battlesOf(ask, args[0], args[1], args[2]);
  // Its owner may have woken the same boss again since.
  const battle = battles.find((one) => one.actionFor(player, world.now()) === 'collect');
  if (!battle) {
    const last = battles.at(-1);
    return {
      response: { txn: 0, msg: 'There is nothing to collect here.' },
      ...(last && { boss: bossRecord(ask, last.kind, last) }),
    };
  }
  const { kind } = battle;
  const share = battle.shareOf(player);
  // Rounded up in the player's favour: a share of 0.1 in $1,005 pays $101.
  const cash = Math.ceil(kind.cash * share);
  const experience = Math.ceil(kind.experience * share);
  // Marked before the record is built, so that the record already shows the battle as collected.
  // Telling the others of the victory later depends on this mark too.
  battle.collected.add(player);
  player.cash += cash;
  player.learn(experience);
  return {
    boss: bossRecord(ask, kind, battle),
    response: {
      txn: 1,
      msg: `${kind.name} is no more. Well done!`,
      inv_out: kind.type === 'raid' ? raidLoot(ask, battle) : [],
      xp: `+${experience} XP`,
      cash: grouped(cash),
    },
  };
};

/**
 * New battles must go to the end of the list: battleOf and the check for replaced ones both take
 * the last match as the newest.
 */
function wake(world: World, kind: BossKind, player: Player): BossBattle {
  const battle = new BossBattle(kind, player, world.now());
  world.bosses.push(battle);
  return battle;
}

const specialRecord = ({ name, image, attack, defense }: PowerAttack) => ({
  attack_strength: attack,
  defense_strength: defense,
  dataobject: { name, image },
});

const open = (ask: PlayerAsk, battle?: BossBattle) => {
  if (!battle) return NEVER;
  // Opening a raid earns nothing, so the present number of tokens is passed as the one from
  // before.
  const event = battle.kind.type === 'raid' && raidGains(ask, ask.player.raids.tokens);
  return { boss: bossRecord(ask, battle.kind, battle), response: { txn: true, ...event } };
};

export const bossActions = answering<PlayerAsk>()({
  load_bosses_new: (ask) => bossList(ask, ask.args[0]),

  do_start_boss_new(ask) {
    const { world, player, args } = ask;
    const kind = bossKinds.find(({ id }) => String(id) === args[0]);
    if (!kind || locksOf(ask, kind).length > 0)
      return { response: { txn: false, msg: 'You are not ready for this one.' } };
    const now = world.now();
    // A battle of the player's that still goes on is opened again rather than woken a second time,
    // and then no keys are spent.
    const running = world.bosses.find(
      (battle) => battle.kind === kind && battle.owner === player && !battle.isOver(now),
    );
    if (!running && kind.keyed) player.raids.spendKeys();
    return open(ask, running ?? wake(world, kind, player));
  },

  do_start_raid_pass(ask) {
    const { world, player, args } = ask;
    const kind = bossKinds.find(({ id, type }) => String(id) === args[0] && type === 'raid');
    if (!kind || !player.raids.hasPass) return { response: { txn: false, msg: 'You hold no raid pass.' } };
    // One pass wakes one raid. It takes the place of the level and the keys, so neither is asked
    // for here.
    player.raids.hasPass = false;
    return open(ask, wake(world, kind, player));
  },

  do_load_boss_new: (ask) => open(ask, battleOf(ask, ask.args[0], ask.args[1], ask.args[2])),
  do_load_raid(ask) {
    // Found by the battle's own invite alone, without boss, owner or start time.
    const battle = ask.world.bosses.find(({ invite }) => invite === ask.args[0]);
    const code = text(ask.form.invite);
    // The battle shows it with each blow.
    return { ...open(ask, battle), ...(code && { raid_invite: code }) };
  },
  do_view_collect_raid: (ask) => open(ask, battleOf(ask, ask.args[0], ask.args[1], ask.args[2])),

  do_attack_boss_new: (ask) => act(ask, false),
  do_power_attack_boss_new: (ask) => act(ask, true),

  do_raid_heal(ask) {
    const { world, player, args } = ask;
    const battle = battleOf(ask, args[0], args[1], args[2]);
    if (!battle) return NEVER;
    const refusal = refusalOf(ask, battle);
    if (refusal) return refusal;
    const energy = Math.min(HEAL.max, Math.max(HEAL.min, Number(args[3]) || 0));
    // Here spending itself tells whether there was enough. It comes after the other refusals, so
    // that no energy is lost on a heal that can't take place.
    if (!player.energy.spend(energy)) return refused(ask, battle, 'energy_raid', 'You are out of energy.');
    // Never lifts the party above its maximum: if 20 are missing, a heal worth 60 restores 20. The
    // energy and the experience stay the same.
    const heal = Math.min(battle.maxParty - battle.party, energy * HEAL.worth);
    battle.party += heal;
    battle.count(player, world.now(), { healed: heal, experience: energy });
    player.learn(energy);
    const { tokens: before } = player.raids;
    countRaid(world, player, 'heal');
    // Somebody who only heals joins the fighters with 0 damage. Without the entry the raid would
    // be missing from their own list, and they couldn't write on its board. It has to be there
    // before the record is built, which lists the fighters.
    if (!battle.damage.has(player)) battle.damage.set(player, 0);
    const boss = bossRecord(ask, battle.kind, battle);
    return {
      boss,
      response: {
        txn: true as const,
        cont: true as const,
        energy,
        heal,
        xp: energy,
        l_board: boss.l_board,
        ...raidGains(ask, before),
      },
    };
  },

  do_extend_boss(ask) {
    const { world, player, args } = ask;
    const battle = battleOf(ask, args[0], args[1], args[2]);
    // Only those who have fought in the battle may extend it, and raids can't be extended at all.
    if (!battle || !battle.damage.has(player) || battle.kind.type === 'raid') return NEVER;
    const now = world.now();
    // Credits are taken only while the battle is lost. After one fighter has paid, the next one
    // finds it running and pays nothing.
    if (battle.isLost(now)) {
      if (player.credits < EXTENSION) return refused(ask, battle, 'credits', 'You do not have enough RC.');
      player.spendCredits(EXTENSION, 'boss');
      battle.extend(now);
    }
    // Somebody else may have been quicker: it goes on all the same.
    return { boss: bossRecord(ask, battle.kind, battle), response: { txn: true } };
  },

  do_collect_boss_new: collect,
  do_collect_raid: collect,

  do_boss_request_help(ask) {
    const { world, player, args } = ask;
    // Looks only among the player's own battles. Without a start time it takes the latest with
    // this boss, so an older one that is over doesn't get in the way.
    const battle = battleOf(ask, args[0], String(player.id));
    if (!battle || battle.isOver(world.now())) return NEVER;
    // From now on the battle also appears in the lists of players who aren't allies of its owner.
    battle.isPublic = true;
    happen(world, 'boss_wanted', player, undefined, {});
    return { response: { txn: true, msg: 'Your squad has been called.' } };
  },

  /** All who fought read of it. */
  do_boss_request_collect({ world, player, args }) {
    // Only battles whose reward the player has collected are considered, and the latest of them
    // gets the post.
    const battle = world.bosses
      .filter(({ kind, collected }) => String(kind.id) === args[0] && collected.has(player))
      .at(-1);
    if (!battle) return { txn: false };
    battle.posts.unshift({ from: player, text: `${battle.kind.name} is no more!`, at: world.now() });
    return { txn: true, response: { msg: 'Everybody has heard of it.' } };
  },

  do_get_boss_special_attacks({ player, args }) {
    const kind = bossKinds.find(({ id }) => String(id) === args[1]);
    if (!kind) return null;
    const active = powerOf(player, kind);
    // Relies on the attacks being listed in the order in which they are reached. After the last
    // one there is no next, and the field below stays undefined.
    const next = powerAttacks[powerAttacks.indexOf(active) + 1];
    return {
      active_special_attack: specialRecord(active),
      next_special_attack: next && { ...specialRecord(next), threshold: next.friends },
    };
  },
});
