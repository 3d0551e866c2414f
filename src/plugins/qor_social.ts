import type { Framework } from '../framework/types';
import { phone } from '../phone';

/** Opens the social network's own dialogs. */
export class QorSocial {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }

  /** Resolves false when the player closed the dialog. */
  async qPostFBRequest(options: object): Promise<unknown> {
    const answer = await this.showDialog(options);
    if (answer !== false) this.framework.log('QorSocial :: FB POST Request Successful');
    return answer;
  }

  private async showDialog(options: object): Promise<unknown> {
    if (phone.facebook) {
      try {
        return await phone.facebook.showDialog(options);
      } catch (error) {
        if (JSON.stringify(error)?.includes('cancelled')) return false;
        this.framework.err('QorSocial :: FB POST Request Failed', error);
        throw error;
      }
    }
    const sdk = globalThis.FB;
    if (sdk) return new Promise((resolve) => sdk.ui(options, resolve));
    const missing = 'QorSocial :: FB SDK Not Found';
    this.framework.err(missing);
    throw missing;
  }
}
