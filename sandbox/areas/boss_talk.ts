/*
 * Covers what goes on around a boss battle apart from the blows: its message board, the fighters'
 * summaries, the rewards on offer, calls for help and the owner's settings. Each action first
 * looks up the battle by the ids in the request and gives a failure, null or an empty record if
 * there is none. The reading actions put their answers together from the battle's damage, efforts
 * and posts; the others change the battle in place or post to the player's faction.
 */
import { text } from '../form';
import { type BossBattle, fearOf, inviteTiers, superiorFinds } from '../world/bosses';
import { type Item, pictureOf } from '../world/goods';
import { faceOf, grouped } from '../world/record';
import { ago } from '../world/time';
import { answering } from './answering';
import type { PlayerAsk } from './area';
import { battleOf, contribution, goalOf, participation, STEP } from './boss_records';

const LONGEST = 200;

/**
 * The keys of the damage map serve as the list of fighters, so somebody who has only healed and
 * stands there with 0 is included.
 */
const fighters = ({ picture }: PlayerAsk, { damage }: BossBattle) => {
  const players = [...damage.keys()];
  return {
    imgs: Object.fromEntries(players.map((one) => [one.id, picture(faceOf(one))])),
    user_ids: players.map(({ id }) => id),
  };
};

function info(ask: PlayerAsk, battle: BossBattle) {
  const { type, fears } = battle.kind;
  return {
    is_raid: type === 'raid',
    contrib: contribution(ask, battle),
    weak: fears && {
      desc: 'Arm these, and every blow counts for more.',
      items: [
        {
          name: fears.name,
          path: ask.picture(pictureOf(fears)),
          atk: fears.attack,
          atk_buff: fearOf(fears),
          def: fears.defense,
          def_buff: 0,
        },
      ],
    },
  };
}

/**
 * Raids show two lists because their reward is drawn from either the superior finds or the boss's
 * own; other bosses have just their own. The owner has no goal to reach, so the false from goalOf
 * becomes undefined here.
 */
function rewards({ player, picture }: PlayerAsk, battle: BossBattle) {
  const { kind, goal } = battle;
  const raid = kind.type === 'raid';
  const shown = (finds: Item[]) =>
    finds.map((item) => ({
      name: item.name,
      path: picture(pictureOf(item)),
      attack: item.attack,
      defense: item.defense,
    }));
  return {
    txn: true,
    is_raid: raid,
    ...(raid && participation(battle, player)),
    hlp_req: goalOf(battle, player) || undefined,
    rwrds_txt: 'Everybody who fights',
    rwrds_min_desc: `$${grouped(kind.cash)} and ${kind.experience} XP once ${kind.name} has fallen. Helpers get all of it for ${grouped(goal)} damage${raid ? ' and healing' : ''}, and a part for less.`,
    ...(raid
      ? {
          random_drop_txt: 'Superior finds',
          random_drop_invt: shown(superiorFinds),
          random_drop_txt_common: 'Common finds',
          random_drop_invt_common: shown(kind.finds),
        }
      : {
          random_drop_txt: 'Lucky finds',
          random_drop_desc: 'One of these may turn up with any blow.',
          random_drop_invt: shown(kind.finds),
        }),
  };
}

/** What those who fight a boss tell each other, and whom they call. */
export const bossTalkActions = answering<PlayerAsk>()({
  do_get_boss_feed(ask) {
    // The request names the owner first and the boss second, while battleOf takes the boss first.
    // With no start time given, the latest battle of the two is meant.
    const battle = battleOf(ask, ask.args[1], ask.args[0]);
    if (!battle) return { txn: false };
    const feed = battle.posts.map(({ from, text: msg, at }) => ({
      u_id: from.id,
      alias: from.name,
      msg,
      ts: ago(ask.world.now() - at),
    }));
    return { txn: true, feed, ...fighters(ask, battle) };
  },

  post_boss_msg_board(ask) {
    const { world, player, form, picture } = ask;
    const battle = battleOf(ask, text(form.boss_id), text(form.boss_user_id));
    // Trimmed before it is cut, so that leading blanks don't use up the 200 characters. A message
    // of nothing but blanks ends up empty and is turned down below.
    const words = text(form.msg).trim().slice(0, LONGEST);
    // A battle that wasn't found gives undefined here and is refused with the same words, so the
    // lines below can count on having one.
    if (!battle?.damage.has(player)) return { txn: false, msg: 'Only those who fight this boss write here.' };
    if (!words) return { txn: false };
    // Put in front, because the feed shows the posts in the order in which they are stored: newest
    // first.
    battle.posts.unshift({ from: player, text: words, at: world.now() });
    return { txn: true, src: picture(faceOf(player)) };
  },

  do_get_boss_summary_and_info(ask) {
    const battle = battleOf(ask, ask.args[1], ask.args[0], ask.args[2]);
    if (!battle) return { boss_summary: { txn: false }, boss_info: {} };
    const entries = [...battle.damage.keys()].map((fighter) => {
      // The contribution is worked out for the player in the request, so a copy with the fighter
      // in that place gives their numbers instead.
      const { dmg, ...rest } = contribution({ ...ask, player: fighter }, battle);
      return { ...rest, dmg: grouped(dmg), u_id: fighter.id, alias: fighter.name };
    });
    return { boss_summary: { txn: true, entries, ...fighters(ask, battle) }, boss_info: info(ask, battle) };
  },

  do_get_boss_info(ask) {
    const battle = battleOf(ask, ask.args[1], ask.args[0], ask.args[2]);
    return battle ? info(ask, battle) : {};
  },

  do_get_boss_rewards(ask) {
    const battle = battleOf(ask, ask.args[1], ask.args[0]);
    return battle ? rewards(ask, battle) : { txn: false };
  },

  request_boss_help(ask) {
    const { player, world, args } = ask;
    const battle = battleOf(ask, args[1], args[0], args[2]);
    if (!battle || !player.faction) return { txn: false, msg: "You aren't in a Faction." };
    const { kind, owner, started } = battle;
    const words = `Help me with ${kind.name}!`;
    // Owner, boss and start time together point at this very battle, even if the owner wakes the
    // same boss again later.
    const way = { link: `boss/view/${owner.id}/${kind.id}/${started}`, stub: kind.name, txt: kind.name };
    const link = { data: { base_string: words, link_count: 1, way } };
    player.faction.post({ by: player, words, at: world.now(), link });
    return { txn: true, msg: 'Your faction has been called.' };
  },

  toggle_public(ask) {
    // The owner is always the player who asks, so this reaches only their own battles.
    const battle = battleOf(ask, ask.args[0], String(ask.player.id));
    if (!battle) return null;
    battle.isPublic = !battle.isPublic;
    return { pub: battle.isPublic };
  },

  set_max_helper_dmg(ask) {
    const battle = battleOf(ask, ask.args[0], String(ask.player.id));
    if (!battle) return { txn_result: false };
    // Zero or unreadable input keeps the present limit. Other values are held between STEP and the
    // boss's full health, so 30 becomes 100.
    const limit = Number(ask.args[1]) || battle.helperLimit;
    battle.helperLimit = Math.min(battle.kind.health, Math.max(STEP, limit));
    return { txn_result: true };
  },

  refresh_raid_invite_code(ask) {
    const [boss, owner, started, tier = ''] = ask.args;
    const battle = battleOf(ask, boss, owner, started);
    if (!battle || battle.owner !== ask.player || !Object.hasOwn(inviteTiers, tier)) return { result: false };
    // The battle's own invite followed by a random number below a million in base 36. It replaces
    // the former code of this tier and leaves those of the other tiers alone.
    const code = `${battle.invite}${Math.floor(ask.world.random() * 1e6).toString(36)}`;
    battle.codes[tier as keyof typeof inviteTiers] = code;
    return { result: true, msg: code };
  },
});
