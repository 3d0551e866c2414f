import { framework } from '../../plugins/framework';
import { exactlyTrue, readOutcome } from '../../ui/outcome';
import { toast } from '../../ui/toast';

/** A link may carry an invite code: `…?invite_code=ab12&…`. */
export const inviteCodeIn = (link: string): string | null =>
  new URLSearchParams(link.slice(link.indexOf('?'))).get('invite_code');

export async function submitInviteCode(code: unknown): Promise<void> {
  if (!code) return;
  const reply = await framework.ask('do_submit_invite_code/', {
    req_id: 'InviteInputCodeView.submitCode',
    waits: true,
    data: { code },
  });
  if (reply.state !== 'answered') return;
  toast.outcome(readOutcome(reply.answer, 'submit_code_response.txn', exactlyTrue));
}
