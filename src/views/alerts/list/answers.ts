import type { Alert } from '../../../contract/alerts';
import type { TextOf } from '../../../plugins/qor_language';
import { type SuccessRule, trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { type AlertReply, boostSenders } from './alerts';

type Deed = `do_accept_${'invite' | 'boost'}${'' | '_all'}` | 'do_ignore_invite' | 'do_accept_earnings';

/** How the server is told, and how it says that it agrees. */
export interface AlertAnswer {
  /** Names the request in reports. */
  name: string;
  path: Deed | `${Deed}/${string}`;
  data?: Record<string, unknown>;
  /** What the analytics call it. */
  action: string;
  /** `txn` unless it is another. */
  flag?: string;
  /** Anything but a plain refusal is enough unless it says otherwise. */
  rule?: SuccessRule;
}

interface Kind {
  accept(alert: Alert): AlertAnswer;
  accept_all(alerts: Alert[]): AlertAnswer;
  /** The text that tells of it, and what can be done in return. */
  accepted: TextOf<'game_alert'>;
  thanks?: AlertReply['thanks'];
}

const collect = (): AlertAnswer => ({
  name: 'earningsAccept',
  path: 'do_accept_earnings',
  action: 'accept_earnings',
});

export const kinds: Record<'invite' | 'boost' | 'earnings', Kind> = {
  invite: {
    accept: ({ u_id }) => ({
      name: 'inviteAccept',
      path: path('do_accept_invite', u_id),
      action: 'accept_invite',
      flag: 'acc',
      rule: trueLike,
    }),
    accept_all: () => ({
      name: 'inviteAcceptAll',
      path: 'do_accept_invite_all',
      action: 'accept_all_invites',
    }),
    accepted: 'invite_accepted',
    thanks: 'gift',
  },
  boost: {
    accept: ({ b_id = '', u_id }) => ({
      name: 'boostAccept',
      path: path('do_accept_boost', b_id, u_id),
      action: 'accept_boost',
      rule: trueLike,
    }),
    accept_all: (alerts) => ({
      name: 'boostAcceptAll',
      path: 'do_accept_boost_all/',
      data: { user_id_array: boostSenders(alerts) },
      action: 'accept_all_boosts',
    }),
    accepted: 'boost_received',
    thanks: 'boost',
  },
  earnings: { accept: collect, accept_all: collect, accepted: 'earnings_accepted' },
};

export const ignoreInvite = ({ u_id }: Alert): AlertAnswer => ({
  name: 'inviteIgnore',
  path: path('do_ignore_invite', u_id),
  action: 'ignore_invite',
});
