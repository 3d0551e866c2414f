import { type BossBattle, inviteTiers } from '../world/bosses';
import type { Player } from '../world/player';
import { faceOf, grouped } from '../world/record';
import { ago } from '../world/time';
import type { PlayerAsk } from './area';

/** Those of the kind that this owner has woken, or the one that was woken then. */
export const battlesOf = (
  { world }: PlayerAsk,
  boss?: string,
  owner?: string,
  started?: string,
): BossBattle[] =>
  world.bosses.filter(
    (battle) =>
      String(battle.kind.id) === boss &&
      String(battle.owner.id) === owner &&
      (!started || String(battle.started) === started),
  );

/** The last one of the kind that this owner has woken. */
export const battleOf = (...which: Parameters<typeof battlesOf>): BossBattle | undefined =>
  battlesOf(...which).at(-1);

export const STEP = 100;
const LEAST_ACTIONS = 8;

/** Raids pay by chance, and only those who have done something. */
export function participation({ efforts }: BossBattle, player: Player) {
  const total_actions = efforts.get(player)?.actions ?? 0;
  return {
    reward_chance: true,
    total_actions,
    min_actions_percent_progress: Math.min(100, (100 * total_actions) / LEAST_ACTIONS),
  };
}

/** How far helpers are towards the whole reward. */
export function goalOf(battle: BossBattle, player: Player) {
  const share = battle.shareOf(player);
  return battle.owner !== player && { percent: Math.floor(share * 100), complete: share === 1 };
}

/** What a running battle's record tells of those who fight in it, and of who may come. */
export function sharedFields({ player, picture }: PlayerAsk, battle: BossBattle) {
  const { kind, damage, efforts } = battle;
  const fighters = [...damage];
  const raid = kind.type === 'raid';
  return {
    ...(raid && participation(battle, player)),
    hlp_req: goalOf(battle, player),
    pub: battle.isPublic,
    link: battle.call,
    hlp_dmg: {
      current_helper_dmg: battle.helperLimit,
      min_helper_dmg: STEP,
      max_helper_dmg: kind.health,
    },
    l_board: fighters.map(([one, dam]) => ({
      u_id: one.id,
      name: one.name,
      dam,
      heal: efforts.get(one)?.healed ?? 0,
      num_att: efforts.get(one)?.actions ?? 0,
    })),
    l_board_imgs: Object.fromEntries(fighters.map(([one]) => [one.id, picture(faceOf(one))])),
  };
}

export const inviteFields = ({ codes, helpers }: BossBattle) => ({
  invites: codes,
  tier: helpers,
  info_tiers: { facebook: inviteTiers, tessaroplay: inviteTiers },
});

/** What the player has put into a battle and got out of it so far. */
export function contribution({ world, player }: PlayerAsk, battle: BossBattle) {
  const { actions = 0, taken = 0, cash = 0, experience = 0, at = 0 } = battle.efforts.get(player) ?? {};
  return {
    dmg: battle.damage.get(player) ?? 0,
    taken,
    atk_count: actions,
    xp: experience,
    cash: grouped(cash),
    ts: at ? ago(world.now() - at) : '-',
  };
}
