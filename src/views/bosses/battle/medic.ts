import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { heal, healPanel } from '../../fights/result/heal';
import { tell } from './strip';

/** To a player who is too weak to fight. */
export async function offerMedic(): Promise<void> {
  const panel = await healPanel();
  if (panel) tell(panel, 'lost');
}

export async function payMedic(button: HTMLElement, power: boolean): Promise<void> {
  logAnalyticsEvent('boss', { action: power ? 'powerHeal' : 'heal' });
  const refusal = await heal(button, power, 'BossBattleDetailsView');
  if (refusal) tell(refusal, 'lost');
}
