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
    if (!phone.shareSheet) {
      const copied = await phone.clipboard?.copy(options.url).then(
        () => true,
        () => false,
      );
      // A browser may keep the clipboard to itself: then the player copies it.
      if (copied) alert('Share link copied!');
      else prompt('Copy this link to share it:', options.url);
      return;
    }
    try {
      options.appPackageName = this.framework.config('id') || undefined;
      await phone.shareSheet.share(options);
      this.framework.log('QorShare :: Shared');
    } catch (error) {
      this.framework.err('QorShare :: Unable to share', { options, error });
    }
  }
}
