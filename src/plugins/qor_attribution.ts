import type { EventName } from '../events';
import type { Framework } from '../framework/types';
import { phone } from '../phone';
import { isRecord } from './record';

const ACTIONS: Record<string, string> = {
  ATTRIBUTION_EVENT_TUTORIAL_COMPLETE: 'COMPLETE_TUTORIAL',
  ATTRIBUTION_EVENT_LEVEL_UP: 'ACHIEVE_LEVEL',
  ATTRIBUTION_EVENT_UNLOCK_ACHIEVEMENT: 'UNLOCK_ACHIEVEMENT',
  ATTRIBUTION_EVENT_OPEN_DELAYED: 'OPEN_DELAYED',
};

/** Learns which link or advertisement brought the player, at every launch and every return. */
export class QorAttribution {
  framework!: Framework;
  private advertisingId: string | false = false;
  private starting = false;

  init(framework: Framework): void {
    this.framework = framework;
    framework.subscribe(this, 'system');
    this.readAdvertisingId();
    this.startSession('branch_boot_initialized');
  }

  handleEvent(event: EventName): void {
    if (event === 'app_activating') this.startSession('branch_resume_initialized');
  }

  getAdvertisingId(): string | false {
    return this.advertisingId;
  }

  /** A session is being started: its event is still to come. */
  isStarting(): boolean {
    return this.starting;
  }

  async trackEvent(event: string, data?: unknown): Promise<void> {
    const action = ACTIONS[event];
    if (!phone.attribution || !action) return;
    const record = data === undefined || isRecord(data) ? data : { value: data };
    try {
      await phone.attribution.userCompletedAction(action, record);
      this.framework.log(`QorAttribution :: Tracked ${action} ${record ? JSON.stringify(record) : ''}`);
    } catch {
      // Counting players must not disturb them.
    }
  }

  private async readAdvertisingId(): Promise<void> {
    const info = await phone.advertising?.info().catch(() => undefined);
    if (!info) return;
    const shared = info.limitAdTracking ? '' : info.idfa || info.aaid;
    this.advertisingId = shared || phone.device?.uuid || false;
  }

  private async startSession(
    started: 'branch_boot_initialized' | 'branch_resume_initialized',
  ): Promise<void> {
    const { attribution, device } = phone;
    if (!attribution) return;
    this.starting = true;
    attribution.delayInitToCheckForSearchAds(true);
    attribution.setIdentity(device?.uuid ?? '');
    const tell = () => {
      this.starting = false;
      this.framework.notify(started, 'app');
    };
    // Where a network blocks the service, it tries for half a minute. The phone itself may have brought a link.
    const patience = setTimeout(tell, 3000);
    const answer = await attribution.init().catch(() => undefined);
    clearTimeout(patience);
    this.framework.log(`QorAttribution :: Session ${JSON.stringify(answer)}`);
    const link = answer?.['+non_branch_link'] || answer?.['~referring_link'];
    // At every return it repeats what the phone has brought.
    if (link && !this.framework.hasFollowed(String(link))) handleOpenURL(String(link), answer);
    tell();
  }
}
