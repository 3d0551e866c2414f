/*
 * Answers what a player asks about fighting: who can be fought, the attack itself, and help for or
 * from others. attackNamed and random_fight each find a target in their own way and then hand over
 * to attack, which checks the attacker, spends stamina, runs the fight and builds the reply. The
 * helpers above it turn players and the outcome into parts of that reply. They read the players as
 * they are at the moment of the call, so they have to run after the changes they report. The two
 * kinds of help call fight directly and send a much shorter answer.
 */
import type { ArmedItems, Attack } from '../../src/contract/fights';
import { text } from '../form';
import { sentence } from '../sentence';
import { FAME, MARK_GIVES, nextMark } from '../world/achievements';
import { oneOf } from '../world/dice';
import { boostOf, type Fight, fight, isDead, isWeak } from '../world/fights';
import { armedItems, armedStrength, countOf, pictureOf } from '../world/goods';
import type { Player } from '../world/player';
import { faceOf, grouped, type Picture } from '../world/record';
import { leaveStage, lessonWon } from '../world/tutorial';
import type { World } from '../world/world';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';
import { collectBounty } from './bounties';
import { stepMission } from './missions';
import { callMedic, healPrice } from './refills';

/** How many levels apart two players can still fight. */
const RANGE = 20;
/**
 * Cuts the list after sorting by level and before the dead are moved to the end, so the dead count
 * towards these twenty.
 */
const LISTED = 20;

/** Others within reach, nearest in level first. The dead come last: somebody may still want to kick them. */
const opponents = ({ players }: World, { id, level, allies }: Player): Player[] =>
  players
    .filter((other) => other.id !== id && other.character && !allies.includes(other))
    .sort((a, b) => Math.abs(a.level - level) - Math.abs(b.level - level))
    .slice(0, LISTED)
    .sort((a, b) => Number(isDead(a)) - Number(isDead(b)));

/**
 * Whole percent, rounded down: 45 of 120 is 37.5 and shows as 37. Somebody barely alive can
 * therefore show 0, so use isDead and not this number to tell whether they live.
 */
const healthOf = ({ health }: Player): number => Math.floor((health.value * 100) / health.max);

/** What every list of fights says of somebody. */
export const fighter = (world: World, player: Player) => ({
  u_id: player.id,
  name: player.name,
  lvl: player.level,
  online: world.isOnline(player),
  hp_prog: healthOf(player),
  ally: player.allies.length + player.hired,
  act: !isDead(player),
});

/** What somebody holds themselves. */
function armed(player: Player, picture: Picture): ArmedItems {
  // Keeps the order of armedItems, which decides what lands in the first and second weapon slot
  // below.
  const held = (type: string) =>
    armedItems(player)
      .filter((item) => item.type === type)
      .map((item) => ({ path: picture(pictureOf(item)), name: item.name }));
  // Slots with nothing in them come out undefined, and a third weapon would not be shown.
  const [weapon_1, weapon_2] = held('weapon');
  const [armor] = held('armor');
  const [vehicle] = held('vehicle');
  return { weapon_1, weapon_2, armor, vehicle };
}

/** Both sides as they stand after the fight. */
function sides({ player, picture }: PlayerAsk, target: Player) {
  // The same profile picture serves both sides, and for the player it is sent under two keys.
  const portrait = (one: Player) => picture(faceOf(one, 'profile'));
  return {
    target: {
      u_id: target.id,
      name: target.name,
      lvl: target.level,
      ally: target.allies.length + target.hired,
      hp_prog: healthOf(target),
      psrc: portrait(target),
    },
    user: {
      name: player.name,
      lvl: player.level,
      gen_count: player.allies.length + player.hired,
      hp_prog: healthOf(player),
      psrc: portrait(player),
      src: portrait(player),
    },
    items: { user: armed(player, picture), target: armed(target, picture) },
    achievements: {
      wins: achievement(player, 'wins'),
      kills: achievement(player, 'kills'),
    },
  };
}

/**
 * Progress towards the next mark of a deed. With 30 wins and the next mark at 50 it reads "30 of
 * 50", at 60 percent. Once nextMark has nothing more to give, the plain count is shown, the bar
 * stays at 100, and skill_points carries no reward.
 */
function achievement({ fights }: Player, deed: keyof typeof FAME) {
  const { title, deeds } = FAME[deed];
  const count = fights[deed];
  const next = nextMark(count);
  return {
    name_text: title,
    info_text: next ? `${count} of ${next} ${deeds}` : `${grouped(count)} ${deeds}`,
    skill_points: next && MARK_GIVES,
    rounded_percent_completed: next ? Math.floor((count * 100) / next) : 100,
  };
}

/**
 * Compares both sides for the breakdown after a fight. The difference is a percentage of the
 * defense: attack 150 against defense 120 gives 30 * 100 / 120 = 25. The divisor is at least 1, so
 * a target without any defense doesn't cause a division by zero. For squad size and boost, an
 * equal result is sent under a key of its own instead of a win flag.
 */
function details(player: Player, target: Player, { attack, defense }: Fight, extra: number) {
  const squad = player.allies.length + player.hired;
  const theirs = target.allies.length + target.hired;
  // What the fighters have armed themselves is taken out of the totals further down, so the items'
  // strength there is the rest: a total attack of 150 with 40 armed leaves 110.
  const own = armedStrength(player).attack;
  const theirOwn = armedStrength(target).defense;
  const held = (one: Player) => countOf(one, 'weapon') + countOf(one, 'armor') + countOf(one, 'vehicle');
  return {
    total_strength_win: attack >= defense,
    total_strength_diff: (Math.abs(attack - defense) * 100) / Math.max(1, defense),
    user_generals_count: squad,
    target_generals_count: theirs,
    ...(squad === theirs ? { generals_count_equal: true as const } : { user_generals_win: squad > theirs }),
    user_attack_boost: boostOf(extra),
    target_defense_boost: 0,
    ...(extra === 0 ? { boosts_equal: true as const } : { user_boost_win: true }),
    user_total_fight_items_count: held(player),
    target_total_fight_items_count: held(target),
    user_total_fight_items_strength: grouped(attack - own),
    target_total_fight_items_strength: grouped(defense - theirOwn),
    user_fight_items_win: attack - own >= defense - theirOwn,
    user_armed_strength: own,
    target_armed_strength: theirOwn,
    user_armed_win: own >= theirOwn,
  };
}

/**
 * Strength alone doesn't settle a fight, so a loss needs two wordings: one for a stronger target,
 * one for a target that won although the attack was higher.
 */
function tell({ name }: Player, { won, attack, defense }: Fight): string {
  if (won) return `You beat ${name}.`;
  return attack < defense ? `${name} was stronger.` : `${name} was weaker, but lucky.`;
}

/**
 * Starts with a space because it is appended to a finished sentence, and is empty when no health
 * was lost to a trap.
 */
const ambushed = ({ trapped }: Fight): string =>
  trapped ? ` An ambush was waiting: you lose ${trapped} more health.` : '';

/**
 * Has to be called after the fight, or the price would be for the health the player had before it.
 */
const medic = (player: Player) => ({
  formatted_cost: grouped(healPrice(player, false)),
  medic_enabled: player.medic,
});

/** The road of every attack, whoever was found for it and in whichever list. */
function attack(ask: PlayerAsk, target: Player, kind: Attack['atk_type'], extra = 0) {
  // The checks run in a fixed order: target still alive, enough stamina, then health. Nothing is
  // spent until all three have passed.
  const { world, player } = ask;
  // Hides the imported refuse within this function, because a refused attack must still show both
  // sides. Its txn is the boolean false, whereas a fight that took place answers with the strings
  // 'true' or 'false'; a lost fight is thus not the same as a refused one.
  const refuse = <Why extends object>(why: Why) => ({
    response: { txn: false, ...why },
    atk_type: kind,
    ...sides(ask, target),
  });
  // A kick is the one kind of attack that is allowed on the dead. The others can get here when the
  // target died after the list was loaded.
  if (isDead(target) && kind !== 'attack_dead') {
    return refuse({ def_dead: true, msg: sentence`${target.name} is dead already. Somebody was quicker.` });
  }
  // An attack costs one point plus the extra ones: with 2 extra, 3 points must be there. It is
  // tested before the medic is called, so no medic comes for an attack that can't be paid.
  if (player.stamina.value < 1 + extra) {
    return refuse({ action: { state: 'offer-stamina' as const }, msg: 'You are out of stamina.' });
  }
  // Must come before the test for weakness, since a player whom the medic has patched up may fight
  // on. What it returns is merged into the reply.
  const patched = callMedic(player);
  if (isWeak(player)) {
    return refuse({ action: { state: 'heal-user' as const }, msg: 'You are too weak to fight.' });
  }
  // A kick is paid for here as well, then returns early: no fight is run, and no points, mission
  // step or bounty come of it.
  player.stamina.spend(1 + extra);
  if (kind === 'attack_dead') {
    const msg = `You kick what is left of ${target.name}. Nothing moves.`;
    return {
      response: { txn: 'true', msg, stamina: 1, ...medic(player), ...patched },
      atk_type: kind,
      ...sides(ask, target),
    };
  }

  // Asked before the fight because fight takes the answer as an argument. Anything but undefined
  // also ends the player's current tutorial stage afterwards.
  const lesson = lessonWon(player);
  const done = fight(world, player, target, extra, lesson);
  // Points can be earned for a loss too. They are put into the reply only when there are more than
  // 0.
  const gp = player.gamerPoints.earn(done.won ? 'fight_won' : 'fight_lost');
  if (done.won) player.helpFaction('Fights');
  stepMission(player, 2, ask.picture);
  if (lesson !== undefined) leaveStage(player, player.stage);
  // Can be decided only now, as it takes both a win and a target that is dead after the fight.
  // Without a bounty the value is undefined, and spreading that adds nothing to the reply.
  const bounty = done.won && isDead(target) ? collectBounty(world, player, target) : undefined;
  return {
    response: {
      txn: done.won ? 'true' : 'false',
      msg: tell(target, done) + ambushed(done),
      // Who still stands can be attacked again.
      ...(isDead(target)
        ? { def_dead: true }
        : { action: { state: kind === 'attack' ? ('attack' as const) : ('bounty-attack' as const) } }),
      att_dead: isDead(player),
      ...medic(player),
      ...patched,
      cash: grouped(done.cash),
      ...(done.won && { xp: `${done.experience} XP` }),
      stamina: 1 + extra,
      hp: done.hurt,
      dam: done.damage,
      ...(gp > 0 && { gp }),
      ...bounty,
      details: details(player, target, done, extra),
    },
    atk_type: kind,
    ...sides(ask, target),
  };
}

/**
 * Built once and shared by all answers, so it must not be changed by whoever gets it.
 */
const NOBODY = refuse({ msg: 'Nobody of that name is left.' });

/** The stamina that is spent beyond the first point. */
const extraIn = ({ args: [, extra] }: PlayerAsk): number => Math.max(0, Math.floor(Number(extra)) || 0);

/** Allies don't fight each other. */
const standBy = ({ name }: Player) => refuse({ msg: sentence`You stand by ${name}.` });

/**
 * Fixes the kind of attack and returns the handler for it, so several actions can share one way of
 * looking up the target.
 */
export const attackNamed = (kind: Attack['atk_type']) => (ask: PlayerAsk) => {
  const { world, player, args } = ask;
  const target = world.player(args[0]);
  // Nobody can attack themselves; that gets the same answer as an unknown id.
  if (!target || target === player) return NOBODY;
  // The extra stamina comes from the address as text: "3.7" counts as 3, while "-2" and "abc"
  // count as 0.
  return player.allies.includes(target) ? standBy(target) : attack(ask, target, kind, extraIn(ask));
};

export const fightActions = answering<PlayerAsk>()({
  // Opening the list is enough to finish the tutorial stage 'fight_intro'. A stamina_boost in the
  // form marks the request as coming from a fight; without it the boost falls back to '1'.
  load_battle_list: ({ world, player, form, picture }) => {
    leaveStage(player, 'fight_intro');
    return {
      type: 'battle' as const,
      battle: opponents(world, player).map((other) => ({
        ...fighter(world, other),
        dead: isDead(other),
        battle: true as const,
      })),
      stamina_boost: text(form.stamina_boost) || '1',
      from_fight: Number(Boolean(form.stamina_boost)),
      armed_items: armed(player, picture),
      count: player.allies.length + player.hired,
    };
  },

  // A missing or unreadable number counts as 0 extra stamina.
  do_get_attk_boost: ({ args: [extra] }) => ({ total_boost: boostOf(Number(extra) || 0) }),

  do_attack_target_new: attackNamed('attack'),
  do_attack_target_dead: attackNamed('attack_dead'),

  /** A player has passed on the link to a fight: whoever follows it attacks as well. */
  do_help_attack({ world, player, args: [id, against] }) {
    const [friend, target] = [world.player(id), world.player(against)];
    // The set drops duplicates, so fewer than three members means that two of the roles fall to
    // the same person, such as a player following their own link.
    if (!friend || !target || new Set([player, friend, target]).size < 3 || isDead(target)) {
      return refuse({ msg: 'That fight is over.' });
    }
    if (player.allies.includes(target)) return standBy(target);
    if (player.stamina.value < 1) return refuse({ msg: 'You are out of stamina.' });
    // Same order as in attack: stamina first, then the medic, then the test for weakness.
    callMedic(player);
    if (isWeak(player)) return refuse({ msg: 'You are too weak to fight.' });
    player.stamina.spend(1);
    // No extra stamina and no lesson are passed, and neither mission nor bounty is touched:
    // helping counts for less than an attack of one's own.
    const done = fight(world, player, target);
    const msg = done.won
      ? sentence`You have helped ${friend.name}, and beaten ${target.name}.`
      : sentence`${target.name} has beaten you as well.`;
    return { response: { txn: true, msg: msg + ambushed(done) } };
  },

  /** An ally who can still fight goes for them as well. */
  do_ask_for_battle_help({ world, player, form }) {
    const target = world.player(text(form.target_id));
    // An ally has to be one of the cast, strong enough, and not the target.
    const able = player.allies.filter((ally) => ally.isCast && ally !== target && !isWeak(ally));
    const friend = oneOf(able, world.random);
    if (!target || isDead(target) || !friend) return refuse({ msg: 'Nobody can help with that.' });
    // The ally is the attacker here, so the player who asked spends no stamina.
    const { won } = fight(world, friend, target);
    return {
      response: {
        txn: true,
        msg: sentence`${friend.name} has ${won ? 'beaten' : 'been beaten by'} ${target.name}.`,
      },
    };
  },

  /** Fights bring cash here, and no things. */
  get_fight_drops: () => ({ owned_counts: 0, total_counts: 0, drops: [] }),

  /** The path keeps an empty segment before the stamina. */
  random_fight(ask) {
    const { world, player } = ask;
    // Narrows the listed opponents to the living within range, both ends included: at level 50
    // that is 30 to 70.
    const found = opponents(world, player).filter(
      (other) => !isDead(other) && Math.abs(other.level - player.level) <= RANGE,
    );
    const target = oneOf(found, world.random);
    // With nobody in range the answer is an error, and no stamina has been spent.
    return target ? attack(ask, target, 'attack', extraIn(ask)) : { error: 'empty' };
  },
});
