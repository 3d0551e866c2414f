import { sentence } from '../sentence';
import { keepBoost } from '../world/boosts';
import { type Happening, settle, waitingFor } from '../world/happenings';
import { faceOf, grouped } from '../world/record';
import { accept, isFull } from '../world/squad';
import { agoText } from '../world/time';
import { answering } from './answering';
import type { PlayerAsk } from './area';

/** Both are allies from now on, if the squad has room. */
function join({ world, player }: PlayerAsk, invite: Happening<'invite'>): boolean {
  if (isFull(player)) return false;
  accept(world, player, invite);
  return true;
}

const answered = <Response extends object>({ player }: PlayerAsk, response: Response) => ({
  response,
  notifications: player.notifications,
});

const inviteFrom = ({ world, player, args: [id] }: PlayerAsk) =>
  waitingFor(world, player, 'invite').find(({ by }) => String(by.id) === id);

const GONE = { txn: false, msg: 'That invitation is gone.' };
const NO_ROOM = "You can't keep any more boosts of that kind. Use one first.";
const FULL = 'Your squad is full. Reach another level to make room.';

export const alertActions = answering<PlayerAsk>()({
  load_new_alerts({ world, player, picture }) {
    const about = ({ by, at }: Happening) => ({
      u_id: by.id,
      raw_ts: at,
      ts: agoText(world.now() - at),
      name: by.name,
      src: picture(faceOf(by)),
    });
    const earnings = waitingFor(world, player, 'earnings');
    const [latest] = earnings;
    const alerts = [
      ...waitingFor(world, player, 'invite').map((one) => ({
        ...about(one),
        type: 'invite' as const,
        msg: sentence`${one.by.name} wants you in their squad.`,
      })),
      ...waitingFor(world, player, 'boost').map((one) => ({
        ...about(one),
        type: 'boost' as const,
        b_id: one.boost,
      })),
      ...(latest
        ? [
            {
              ...about(latest),
              type: 'earnings' as const,
              val: earnings.reduce((sum, { cash }) => sum + cash, 0),
              count: earnings.length,
              top_earn: earnings.map(({ by, cash }) => ({
                uid: by.id,
                val: grouped(cash),
                name: by.name,
                src: picture(faceOf(by)),
              })),
            },
          ]
        : []),
      ...waitingFor(world, player, 'gift').map((one) => ({ ...about(one), type: 'gift' as const })),
    ];
    return {
      alerts: alerts.length > 0 && alerts,
      pending_gifts: waitingFor(world, player, 'gift').length,
      notifications: player.notifications,
    };
  },

  do_accept_invite(ask) {
    const invite = inviteFrom(ask);
    if (!invite) return answered(ask, GONE);
    if (!join(ask, invite)) return answered(ask, { txn: false, msg: FULL });
    return answered(ask, {
      txn: true,
      acc: true,
      msg: sentence`${invite.by.name} fights at your side now.`,
    });
  },

  do_ignore_invite(ask) {
    const invite = inviteFrom(ask);
    if (!invite) return answered(ask, GONE);
    settle(invite, false);
    return answered(ask, { txn: true, msg: sentence`${invite.by.name} will look for somebody else.` });
  },

  do_accept_invite_all(ask) {
    const { world, player } = ask;
    const joined = waitingFor(world, player, 'invite').filter((invite) => join(ask, invite)).length;
    if (!joined) return answered(ask, { txn: false, msg: FULL });
    return answered(ask, { txn: true, msg: `Your squad has grown by ${joined}.` });
  },

  do_ignore_invite_all(ask) {
    const invites = waitingFor(ask.world, ask.player, 'invite');
    for (const invite of invites) settle(invite, false);
    return answered(ask, { txn: true, msg: 'All invites are ignored.' });
  },

  do_accept_boost(ask) {
    const { world, player, args } = ask;
    const boost = waitingFor(world, player, 'boost').find(
      (one) => String(one.boost) === args[0] && String(one.by.id) === args[1],
    );
    const { notifications } = player;
    if (!boost) return { txn: false, msg: 'That boost is gone.', notifications };
    if (!keepBoost(player, boost)) return { txn: false, msg: NO_ROOM, notifications };
    settle(boost);
    return { txn: true, notifications: player.notifications };
  },

  do_accept_boost_all(ask) {
    const { world, player, form } = ask;
    const named = (form.user_id_array ?? {}) as Record<string, string[]>;
    const boosts = waitingFor(world, player, 'boost').filter(({ boost, by }) =>
      named[boost]?.includes(String(by.id)),
    );
    const kept = boosts.filter((boost) => keepBoost(player, boost));
    for (const boost of kept) settle(boost);
    if (!kept.length)
      return answered(ask, { txn: false, msg: "You can't keep any more boosts. Use some first." });
    return answered(ask, { txn: true });
  },

  do_accept_earnings(ask) {
    const { world, player } = ask;
    const earnings = waitingFor(world, player, 'earnings');
    const cash = earnings.reduce((sum, one) => sum + one.cash, 0);
    for (const one of earnings) settle(one);
    player.cash += cash;
    const msg = `You have collected $${grouped(cash)} from your Top Squad.`;
    return { txn: true, msg, notifications: player.notifications };
  },
});
