/*
 * Lists the open bounties, lets a player attack a listed target, and takes orders for new ones.
 * The shared state is world.bounties: load_hitlist reads it, the attack checks its code against
 * it, and collectBounty removes from it when a target is killed. Placing and collecting both go
 * through blitzBonus, which grants experience while the blitz event is active.
 */
import { text } from '../form';
import { sentence } from '../sentence';
import { eventState } from '../world/events';
import { placeBounty } from '../world/fights';
import type { Player } from '../world/player';
import { grouped } from '../world/record';
import type { World } from '../world/world';
import { answering } from './answering';
import { type PlayerAsk, refuse } from './area';
import { attackNamed, fighter } from './fights';

const PRICE = 5_000;
const STAMINA = 1;

/** In experience, for each bounty that is placed or collected while the blitz runs. */
const BLITZ_BONUS = 10;

function blitzBonus(world: World, player: Player): number | undefined {
  if (!eventState(world, 'blitz').active) return undefined;
  player.learn(BLITZ_BONUS);
  return BLITZ_BONUS;
}

/** Whoever kills somebody takes what others have put on that head. */
export function collectBounty(world: World, hunter: Player, target: Player) {
  // Several bounties can stand on one target, and one kill takes them together: two of 5,000 pay
  // 10,000 in cash but bring a single blitz bonus. With none on the target the result is undefined
  // and nothing changes.
  const earned = world.bounties.filter((bounty) => bounty.target === target);
  if (earned.length === 0) return undefined;
  const sum = earned.reduce((total, { amount }) => total + amount, 0);
  world.bounties = world.bounties.filter((bounty) => !earned.includes(bounty));
  hunter.cash += sum;
  return { hitlist_cash: grouped(sum), hitlist_xp_bonus: blitzBonus(world, hunter) };
}

export const bountyActions = answering<PlayerAsk>()({
  load_hitlist: ({ world, player }) => ({
    type: 'hitlist' as const,
    battle: world.bounties
      .filter(({ target }) => target !== player && !player.allies.includes(target))
      .map(({ target, payer, amount, code }) => ({
        ...fighter(world, target),
        hitlist: true as const,
        hitlist_paid_by: payer.name,
        hitlist_amt: `$${grouped(amount)}`,
        hl_code: code,
      })),
  }),

  do_hitlist_attack_target_new(ask) {
    // The code names one bounty rather than a target, so a stale list entry is refused here before
    // any fight begins.
    const wanted = ask.world.bounties.some(({ code }) => code === text(ask.form.hlc));
    if (!wanted) return refuse({ msg: 'Somebody else has collected this bounty.' });
    const answer = attackNamed('bounty_attack')(ask);
    // An answer without a target is passed on unchanged; one that has a target also carries the
    // bounty's code back.
    return 'target' in answer ? { ...answer, hl_code: text(ask.form.hlc) } : answer;
  },

  log_hl_click: () => ({}),

  /** The last segment tells a quote (0) from the deed (1). */
  do_add_to_hitlist_target({ world, player, args: [id, commit] }) {
    const target = world.player(id);
    if (!target || target === player) return refuse({ msg: 'Nobody of that name is left.' });
    const card = {
      bounty_list_label: 'Hitlist',
      bounty_label: 'bounty',
      stamina: STAMINA,
      cost: grouped(PRICE),
    };
    // Anything but '1' gets the quote, which returns before cash or stamina is touched.
    if (commit !== '1')
      return { profile: { u_id: target.id, name: target.name }, response: { txn: true, ...card } };
    if (player.cash < PRICE) return { response: { ...card, txn: false, msg: "You can't afford that." } };
    // Cash is tested first, so a player who can't pay loses no stamina; spending stamina is the
    // last step that can refuse.
    if (!player.stamina.spend(STAMINA)) {
      return { response: { ...card, txn: false, msg: 'You need more stamina.' } };
    }
    player.cash -= PRICE;
    placeBounty(world, player, target, PRICE);
    const bonus_xp = blitzBonus(world, player);
    return {
      response: { ...card, txn: true, msg: sentence`${target.name} is on the hitlist.`, bonus_xp },
    };
  },
});
