import type { Framework } from '../framework/types';
import { phone, type ShareOptions } from '../phone';

/** Hands a link to the phone's share sheet, or to the clipboard where there is none. */
export class QorShare {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }

  async share(options?: ShareOptions): Promise<void> {
    if (!options?.url) return;
    try {
      if (phone.shareSheet) {
        options.appPackageName = this.framework.config('id') || undefined;
        await phone.shareSheet.share(options);
        this.framework.log('QorShare :: Shared');
      } else if (phone.clipboard) {
        await phone.clipboard.copy(options.url);
        alert('Share link copied!');
      }
    } catch (error) {
      this.framework.err('QorShare :: Unable to share', { options, error });
    }
  }
}
