import { act } from '../../ui/action';
import { serverError, trueLike } from '../../ui/outcome';
import { toast } from '../../ui/toast';

/** Calls others into the player's top squad, and tells how that went as far as the server says it. */
export async function publishContracts(control: HTMLElement): Promise<void> {
  const published = await act(control, 'do_contract_request_help/', {
    req_id: 'ProfileView.publishContracts',
    success: ['response.txn', trueLike],
    waits: true,
  });
  if (published?.message || published?.record?.txn === false) {
    toast.outcome(published, serverError());
  }
}
