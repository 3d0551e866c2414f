import { QorAttribution } from './qor_attribution';
import { QorFacebook } from './qor_facebook';
import { QorFirebaseAnalytics } from './qor_firebase_analytics';
import { QorFirebaseMessaging } from './qor_firebase_messaging';
import { QorGame } from './qor_game';
import { QorImageManager } from './qor_image_manager';
import { QorKeyboard } from './qor_keyboard';
import { QorMedia } from './qor_media';
import { QorPurchase } from './qor_purchase';
import { QorRating } from './qor_rating';
import { QorShare } from './qor_share';
import { QorSocial } from './qor_social';
import { QorStats } from './qor_stats';

/** The modules that wrap the phone's services: one object each, reachable by class name. */
export const serviceModules = {
  QorPurchase: new QorPurchase(),
  QorFacebook: new QorFacebook(),
  QorSocial: new QorSocial(),
  QorAttribution: new QorAttribution(),
  QorFirebaseAnalytics: new QorFirebaseAnalytics(),
  QorFirebaseMessaging: new QorFirebaseMessaging(),
  QorKeyboard: new QorKeyboard(),
  QorMedia: new QorMedia(),
  QorGame: new QorGame(),
  QorRating: new QorRating(),
  QorShare: new QorShare(),
  QorStats: new QorStats(),
  QorImageManager: new QorImageManager(),
};
