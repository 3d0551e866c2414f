import { framework } from '../plugins/framework';
import { findView } from '../ui/registered';

/** What the player takes into fights, over whatever screen they are on. */
export async function openArming(): Promise<void> {
  const arming = findView('arming_view');
  if (!arming) return;
  const reply = await framework.ask('load_arming/', { req_id: 'InlineCardView.spawnArmingModal' });
  if (reply.state === 'answered') arming.render(reply.answer);
}
