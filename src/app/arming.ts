import { framework } from '../plugins/framework';
import { findView } from '../ui/registered';

/** What the player takes into fights, over whatever screen they are on. */
export async function openArming(): Promise<void> {
  const reply = await framework.ask('load_arming/', { req_id: 'InlineCardView.spawnArmingModal' });
  if (reply.state === 'answered') findView('arming_view').render(reply.answer);
}
