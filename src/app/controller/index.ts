import { openScreen } from '../open_screen';
import {
  canTrackAnalytics,
  checkAltLoginId,
  logAnalyticsEvent,
  logTessarolyticsEvent,
  setAnalyticsScreen,
  setAnalyticsUserId,
  setAnalyticsUserProperty,
} from './analytics';
import { isSleeping } from './asleep';
import { bindSoftKeys, catchBackButton } from './back_button';
import { modifyBaseURL } from './base_url';
import { bindButtons, focusOnSelect } from './buttons';
import { qWakeChat } from './chat';
import { display404Card, displayCORSCard, displayTimeoutCard, toggleConnectionCard } from './connection';
import {
  getCurrentContext,
  getLastViewedFactionID,
  isCurrentContext,
  renderArmableItemModal,
  revertContext,
  setFullscreenContext,
  setInlineContext,
} from './contexts';
import { logGraylogNotice, setErrorHandlerFn, trackAccountSigninChanges } from './errors';
import { handleEvent } from './events';
import {
  commaSplitNumber,
  compareVersions,
  formatCountdownTime,
  formatNumber,
  formatTime,
  isSmallScreen,
  shouldDisableAnimations,
  truncateNumber,
  validateEmail,
} from './format';
import { getAchievementId, getLeaderboardId, getNetworkKey } from './game_services';
import { displayCharacterSelector, displayInitialView, displayRoutedView, launchHomeScreen } from './launch';
import {
  checkDeepLink,
  deepLinkExists,
  displayReferralPrompt,
  followDeepLink,
  getGameShareUrl,
  getReferralTag,
  getReferralUrl,
  renderSocialLink,
  setOpenUrlHandler,
  setReferralTag,
} from './links';
import { triggerLoadedFn, triggerLoadingFn } from './loading';
import { displayFacebookReloginPrompt, displayLoginView } from './login';
import { doNetworkUpdates } from './network_updates';
import { loadUser, resetUser, setUser } from './player';
import { logPurchaseEvent } from './purchase_events';
import { checkPendingPurchases, makePurchase, validatePayment } from './purchases';
import { promptForRating } from './rating';
import { setDataObjectModificationFn, setResponseCallbackFn } from './requests';
import {
  fetchSettings,
  initializeSettings,
  isFeatureEnabled,
  toggleSetting,
  updateSetting,
} from './settings';
import {
  appActivating,
  appResigning,
  clearNotificationBadge,
  qWakeUp,
  reboot,
  wakeBadgeManager,
} from './sleep';
import {
  pauseBackgroundMusic,
  playBackgroundMusic,
  playNextBackgroundMusic,
  playSoundEffect,
  preloadAudio,
  qSetBackgroundMusicVolume,
  qSetSoundFXVolume,
} from './sounds';
import { start } from './start';
import {
  addUserStat,
  qFetchUserStat,
  qGetActionCount,
  qResetActionCount,
  qResetUserStat,
  trackAction,
} from './stats';
import { getInAppPurchaseProductId } from './store_products';
import { setUserProperties, trackSessionStart } from './usage';
import { buildVersionInfo, checkUpdateAvailable, parseMobileVersionInfo } from './version';

/** The app controller: what the page, the shell and other scripts may ask of the app. */
export const DrovekMobile = {
  checkAltLoginId,
  canTrackAnalytics,
  logAnalyticsEvent,
  setAnalyticsScreen,
  setAnalyticsUserId,
  setAnalyticsUserProperty,
  logTessarolyticsEvent,

  isSleeping,

  bindSoftKeys,
  catchBackButton,

  modifyBaseURL,

  bindButtons,
  focusOnSelect,

  qWakeChat,

  display404Card,
  displayCORSCard,
  displayTimeoutCard,
  toggleConnectionCard,

  setInlineContext,
  setFullscreenContext,
  revertContext,
  isCurrentContext,
  getCurrentContext,
  getLastViewedFactionID,
  renderArmableItemModal,

  setErrorHandlerFn,
  logGraylogNotice,
  trackAccountSigninChanges,

  handleEvent,

  truncateNumber,
  formatNumber,
  commaSplitNumber,
  formatTime,
  formatCountdownTime,
  compareVersions,
  shouldDisableAnimations,
  isSmallScreen,
  validateEmail,

  getNetworkKey,
  getLeaderboardId,
  getAchievementId,

  displayInitialView,
  displayRoutedView,
  launchHomeScreen,
  displayCharacterSelector,

  getGameShareUrl,
  getReferralUrl,
  renderSocialLink,
  setReferralTag,
  getReferralTag,
  displayReferralPrompt,
  setOpenUrlHandler,
  checkDeepLink,
  deepLinkExists,
  followDeepLink,

  triggerLoadingFn,
  triggerLoadedFn,

  displayLoginView,
  displayFacebookReloginPrompt,

  doNetworkUpdates,

  loadUser,
  setUser,
  resetUser,

  logPurchaseEvent,

  makePurchase,
  validatePayment,
  checkPendingPurchases,

  promptForRating,

  setDataObjectModificationFn,
  setResponseCallbackFn,

  initializeSettings,
  fetchSettings,
  toggleSetting,
  updateSetting,
  isFeatureEnabled,

  appResigning,
  appActivating,
  qWakeUp,
  wakeBadgeManager,
  reboot,
  clearNotificationBadge,

  playSoundEffect,
  preloadAudio,
  qSetBackgroundMusicVolume,
  qSetSoundFXVolume,
  playBackgroundMusic,
  playNextBackgroundMusic,
  pauseBackgroundMusic,

  start,

  trackAction,
  qGetActionCount,
  qResetActionCount,
  addUserStat,
  qFetchUserStat,
  qResetUserStat,

  getInAppPurchaseProductId,

  setUserProperties,
  trackSessionStart,

  parseMobileVersionInfo,
  buildVersionInfo,
  checkUpdateAvailable,

  openScreen,
};
