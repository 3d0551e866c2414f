import { logAnalyticsEvent } from '../controller/analytics';

/** Shows the game's makers where new players stop. */
export const logFunnelStage = (stage: string): void =>
  logAnalyticsEvent('ftue_step', { action: `ftue_step.${stage}` });
