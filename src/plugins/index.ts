import { Model } from './model';
import { QorAttribution } from './qor_attribution';
import { QorFacebook } from './qor_facebook';
import { QorFirebaseAnalytics } from './qor_firebase_analytics';
import { QorFirebaseMessaging } from './qor_firebase_messaging';
import { QorGame } from './qor_game';
import { QorImageManager } from './qor_image_manager';
import { QorKeyboard } from './qor_keyboard';
import { QorLanguage } from './qor_language';
import { QorMedia } from './qor_media';
import { QorPurchase } from './qor_purchase';
import { QorRating } from './qor_rating';
import { QorShare } from './qor_share';
import { QorSocial } from './qor_social';
import { QorStats } from './qor_stats';
import { QorTemplateManager } from './qor_template_manager';
import { QorTimer } from './qor_timer';
import { QorView } from './qor_view';
import { QorViewManager } from './qor_view_manager';
import { Timer } from './timer';

export const pluginClasses = { Model, QorView, Timer };

/** The framework starts these by their global name; each is one object. */
export const pluginModules = {
  // The app calls these directly too.
  QorLanguage,
  QorTemplateManager,
  QorTimer,
  QorViewManager,

  // What the phone offers.
  QorAttribution: new QorAttribution(),
  QorFacebook: new QorFacebook(),
  QorFirebaseAnalytics: new QorFirebaseAnalytics(),
  QorFirebaseMessaging: new QorFirebaseMessaging(),
  QorGame: new QorGame(),
  QorImageManager: new QorImageManager(),
  QorKeyboard: new QorKeyboard(),
  QorMedia: new QorMedia(),
  QorPurchase: new QorPurchase(),
  QorRating: new QorRating(),
  QorShare: new QorShare(),
  QorSocial: new QorSocial(),
  QorStats: new QorStats(),
};
