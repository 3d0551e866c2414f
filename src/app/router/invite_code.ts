import { framework } from '../../plugins/framework';
import { exactlyTrue, readOutcome } from '../../ui/outcome';
import { toast } from '../../ui/toast';

/** A link may carry an invite code: `…?invite_code=ab12&…`. */
export async function submitInviteCode(link: string): Promise<void> {
  const code = link
    .split('&')
    .filter((piece) => piece.includes('invite_code'))
    .map((piece) => piece.split('=')[1])
    .find(Boolean);
  if (!code) return;
  const reply = await framework.ask('do_submit_invite_code/', {
    req_id: 'InviteInputCodeView.submitCode',
    data: { code },
  });
  if (reply.state !== 'answered') return;
  const { success, message } = readOutcome(reply.answer, 'submit_code_response.txn', exactlyTrue);
  toast[success ? 'success' : 'failure'](message, 'z-2500');
}
