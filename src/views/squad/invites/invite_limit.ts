import { framework } from '../../../plugins/framework';

const DAY = 86_400;
const MOST = 40;

interface SentInvites {
  /** In seconds since 1970. */
  invites: number[];
}

/** Each network that players sign in with has a count of its own. */
const key = (): string => `${framework.getNetwork()}_user_invite_limits`;
const now = (): number => Math.round(Date.now() / 1000);

function sentLately(): number[] {
  const stored = framework.getObject<SentInvites>(key());
  const sent = stored && Array.isArray(stored.invites) ? stored.invites : [];
  return sent.filter((time) => time >= now() - DAY);
}

/** Whether this device has sent more invites within a day than strangers should get. */
export const invitesAreSpent = (): boolean => sentLately().length > MOST;

export function countInvite(): void {
  framework.writeObject(key(), { invites: [...sentLately(), now()] });
}
