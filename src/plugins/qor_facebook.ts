import type { Framework } from '../framework/types';
import { phone } from '../phone';

/** Reports app events to the social network, for players who signed in with it. */
export class QorFacebook {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }

  async logEvent(name: string, params?: object, valueToSum?: number): Promise<void> {
    if (!phone.facebook || this.framework.getNetwork() !== 'fb') return;
    try {
      await phone.facebook.logEvent(name, params, valueToSum);
      this.framework.log(`QorFacebook :: Logged FB App Event ${name}`);
    } catch {
      this.framework.err('QorFacebook :: Unable to log FB App Event', { name, params, valueToSum });
    }
  }
}
