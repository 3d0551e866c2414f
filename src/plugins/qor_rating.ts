import type { Framework } from '../framework/types';
import { phone } from '../phone';

/** The store's own rating dialog, inside the app. */
export class QorRating {
  framework!: Framework;

  init(framework: Framework): void {
    this.framework = framework;
  }

  isDialogRateSupported(): boolean {
    return phone.review?.isSupported() ?? false;
  }

  dialogRate(success?: () => void, failure?: (error: unknown) => void): false | undefined {
    if (!phone.review) return false;
    phone.review.rate().then(
      () => {
        success?.();
        this.framework.log('QorRating :: Successfully launched rate dialog');
      },
      (error) => {
        failure?.(error);
        this.framework.log('QorRating :: Error launching rate dialog');
      },
    );
    return undefined;
  }
}
