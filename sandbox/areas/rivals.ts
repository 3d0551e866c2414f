/*
 * Lists a player's rivals and lets him set ambushes and traps for others, remove them, or throw a
 * punch. Ambushes and traps share one entry per target, held in the player's ambushes, with a
 * count, a trap flag and the time of the last setting. Setting one takes two requests, a quote and
 * a commit, and the limits are worked out from the entries at that moment rather than stored.
 * Removing a single surprise empties its part of the entry, while removing by age deletes the
 * whole entry.
 */
import { sentence } from '../sentence';
import { rivalsOf } from '../world/fights';
import { happen } from '../world/happenings';
import type { Player, Rivalry } from '../world/player';
import { grouped } from '../world/record';
import { agoText, DAY } from '../world/time';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';
import { fighter } from './fights';

const PAGE = 10;
const MOST_AMBUSHES = 20;
const MOST_TRAPS = 10;
const AMBUSH_PRICE = 400;
const TRAP_PRICE = 1_500;
const PUNCH_PRICE = 50;

function metrics(player: Player) {
  // Two targets with 3 and 2 ambushes, one of them trapped as well, give 5 counters and 1 trap.
  const set = [...player.ambushes.values()];
  return {
    total_counters: set.reduce((sum, { count }) => sum + count, 0),
    max_counters: MOST_AMBUSHES,
    total_traps: set.filter(({ trap }) => trap).length,
    max_traps: MOST_TRAPS,
  };
}

function ambushRow(player: Player, other: Player) {
  // Somebody without an entry gets a row with nothing set.
  const { count = 0, trap = false } = player.ambushes.get(other) ?? {};
  return {
    user: {
      u_id: other.id,
      name: other.name,
      lvl: other.level,
      general_size: other.allies.length + other.hired,
    },
    counter_show: count > 0,
    counter_obj: { attack_trap_set: count },
    trap_show: trap,
  };
}

/**
 * Entries emptied by hand stay in the map, so they are filtered out here.
 */
const ambushes = (player: Player) => ({
  counter_attacks: [...player.ambushes]
    .filter(([, { count, trap }]) => count > 0 || trap)
    .map(([other]) => ambushRow(player, other)),
  metrics: metrics(player),
});

function topRivals({ world, player }: PlayerAsk, page: number) {
  // The latest fight comes first, and pages are cut from that order: page 2 shows the rivals from
  // 10 up to, but not including, 20.
  const all = rivalsOf(player).sort(([, a], [, b]) => b.at - a.at);
  const row = ([other, { wins, losses, at, folded }]: [Player, Rivalry]) => ({
    ...fighter(world, other),
    rival: true as const,
    hide: folded,
    atk_hist: `Won ${wins}, lost ${losses}`,
    atk_time: `Last fight ${agoText(world.now() - at)}`,
  });
  return {
    rivals: all.slice((page - 1) * PAGE, page * PAGE).map(row),
    ...(all.length > page * PAGE && { next_page: page + 1 }),
  };
}

const NOBODY = refuse({ msg: 'Nobody of that name is left.' });

/** Both surprises are quoted first (0), then set (1). */
const surprise =
  (
    price: number,
    words: string,
    set: (
      before: { count: number; trap: boolean },
      all: ReturnType<typeof metrics>,
    ) => { count: number; trap: boolean } | false,
  ) =>
  ({ world, player, args: [id, commit] }: PlayerAsk) => {
    const target = world.player(id);
    // Nobody can set a surprise for himself; that gets the same answer as an unknown id.
    if (!target || target === player) return NOBODY;
    const cost = grouped(price);
    // Anything but "1" is a quote, which neither takes cash nor looks at the limits.
    if (commit !== '1') {
      return {
        response: {
          txn: true as const,
          msg: sentence`${words} for ${target.name} costs $${cost}.`,
          action: true,
          cost,
        },
      };
    }
    // Works out the new entry without storing it, or yields false at a limit. An ambush with 4 on
    // the target and 19 in all is still allowed and makes 5 and 20; the next one fails on both
    // limits.
    const next = set(player.ambushes.get(target) ?? { count: 0, trap: false }, metrics(player));
    if (!next) return refuse({ mobile_error: sentence`You can't set more for ${target.name}.` });
    // Checked after the limits, and before anything is changed, so a refusal costs nothing.
    if (player.cash < price) return refuse({ mobile_error: "You can't afford that." });
    player.cash -= price;
    // The time is renewed for the whole entry: adding a trap also makes older ambushes on the same
    // target count as new when they are removed by age.
    player.ambushes.set(target, { ...next, at: world.now() });
    return { response: { txn: true as const, msg: sentence`${words} is set for ${target.name}.` } };
  };

/** On the nose, for a little cash and stamina. */
function punch({ world, player }: PlayerAsk, target: Player | undefined) {
  if (!target || target === player) return NOBODY;
  // Spending is the check as well, and it comes after the target is known, so a punch at nobody
  // costs no stamina.
  if (!player.stamina.spend(1)) {
    return refuse({ err_code: 'punch_stamina_error' as const, msg: 'You are out of stamina.' });
  }
  // Whoever has less pays what he has: 30 in cash becomes 0, and the punch still lands.
  player.cash = Math.max(0, player.cash - PUNCH_PRICE);
  target.health.lose(1);
  happen(world, 'punch', player, target, {});
  return { response: { txn: true as const, msg: sentence`You punch ${target.name} right on the nose.` } };
}

export const rivalActions = answering<PlayerAsk>()({
  load_rivals(ask) {
    const [tab, page] = ask.args;
    return tab === 'counterattacks' ? ambushes(ask.player) : topRivals(ask, Number(page) || 1);
  },

  hide_show_rival({ world, player, args: [shown, id] }) {
    // An unknown player finds no rivalry, and the answer is a plain failure.
    const rivalry = player.rivals.get(world.player(id)!);
    if (!rivalry) return { txn: false };
    rivalry.folded = shown === '0';
    return { txn: true };
  },

  do_ambush_target: surprise(
    AMBUSH_PRICE,
    'An ambush',
    ({ count, trap }, { total_counters }) =>
      count < 5 && total_counters < MOST_AMBUSHES && { count: count + 1, trap },
  ),
  do_bounty_trap_target: surprise(
    TRAP_PRICE,
    'A booby trap',
    ({ count, trap }, { total_traps }) => !trap && total_traps < MOST_TRAPS && { count, trap: true },
  ),

  remove_counter_trap({ world, player, args: [id, kind] }) {
    const target = world.player(id);
    const set = target && player.ambushes.get(target);
    if (!target || !set) return { metrics: metrics(player) };
    // Changes the stored entry itself and leaves its time alone. Any kind other than trap clears
    // the ambushes.
    if (kind === 'trap') set.trap = false;
    else set.count = 0;
    // The target's data goes out under a name of its own, so it is taken from the row first.
    const { user, ...row } = ambushRow(player, target);
    return { ...row, returned_target_data: user, metrics: metrics(player) };
  },

  batch_remove_counter_attacks_traps({ world, player, args: [days] }) {
    // With 7 days, entries last set more than 7 days ago go and one of exactly 7 days stays. An
    // argument that isn't a number makes the limit NaN, and nothing is removed.
    const limit = world.now() - Number(days) * DAY;
    // A Map may lose the current entry while it is being walked through, so no copy is needed.
    for (const [other, { at }] of player.ambushes) if (at < limit) player.ambushes.delete(other);
    return ambushes(player);
  },

  do_punch_target: (ask) => punch(ask, ask.world.player(ask.args[0])),
  do_punch_help: (ask) => punch(ask, ask.world.player(ask.args[0])),
});
