import type { Framework } from '../framework/types';
import { phone } from '../phone';

type Payload = Record<string, unknown>;

/** Push messages: the token that the game server writes to, and the links that messages bring. */
export class QorFirebaseMessaging {
  framework!: Framework;
  private token: string | null = null;

  init(framework: Framework): void {
    this.framework = framework;
    const { push } = this;
    if (!push) return;
    // While the game is played there is nothing to tap: such a message leads nowhere.
    push.onMessage((payload) => this.note(payload));
    push.onBackgroundMessage((payload) => this.follow(payload));
    push.onTokenRefresh((token) => {
      this.token = token;
    });
    push.getToken().then(
      (token) => {
        this.token = token;
      },
      (error) => framework.log('QorFirebaseMessaging :: No device token', error),
    );
  }

  getDeviceToken(): string | null {
    return this.token;
  }

  clearNotificationBadge(): void {
    this.push?.setBadge(0);
  }

  async askPushNotifsIos(): Promise<void> {
    if (this.framework.currentTarget() !== 'ios' || !this.push) return;
    const answer = await this.push.requestPermission().catch((error) => error);
    this.framework.log('QorFirebaseMessaging :: Push permission', answer);
  }

  /** Amazon's devices can't receive these messages, though they run the same plug-in. */
  private get push() {
    return ['ios', 'android'].includes(this.framework.currentTarget()) ? phone.push : undefined;
  }

  private note(payload: Payload): void {
    this.framework.log(`QorFirebaseMessaging :: Message received ${JSON.stringify(payload)}`);
  }

  private follow(payload: Payload): void {
    this.note(payload);
    const redirect = this.notificationData(payload)?.redirect;
    if (redirect) globalThis.handleOpenURL?.(String(redirect));
  }

  private notificationData(payload: Payload): Payload | null {
    const data = payload['gcm.notification.data'] ?? payload.data ?? payload;
    if (typeof data !== 'string') return data as Payload;
    try {
      return JSON.parse(data);
    } catch {
      this.framework.log(`QorFirebaseMessaging :: Message without readable data ${data}`);
      return null;
    }
  }
}
