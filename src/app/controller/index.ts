/** The app controller: what the page, the shell and other scripts may ask of the app. */

export { openScreen } from '../open_screen';
export {
  canTrackAnalytics,
  checkAltLoginId,
  logAnalyticsEvent,
  logTessarolyticsEvent,
  setAnalyticsScreen,
  setAnalyticsUserId,
  setAnalyticsUserProperty,
} from './analytics';
export { isSleeping } from './asleep';
export { bindSoftKeys, catchBackButton } from './back_button';
export { modifyBaseURL } from './base_url';
export { bindButtons, focusOnSelect } from './buttons';
export { qWakeChat } from './chat';
export { display404Card, displayCORSCard, displayTimeoutCard, toggleConnectionCard } from './connection';
export {
  getCurrentContext,
  getLastViewedFactionID,
  isCurrentContext,
  renderArmableItemModal,
  revertContext,
  setFullscreenContext,
  setInlineContext,
} from './contexts';
export { logGraylogNotice, setErrorHandlerFn, trackAccountSigninChanges } from './errors';
export { handleEvent } from './events';
export {
  addTimer,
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
export { getAchievementId, getLeaderboardId, getNetworkKey } from './game_services';
export { displayCharacterSelector, displayInitialView, displayRoutedView, launchHomeScreen } from './launch';
export {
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
export { triggerLoadedFn, triggerLoadingFn } from './loading';
export { displayFacebookReloginPrompt, displayLoginView } from './login';
export { doNetworkUpdates } from './network_updates';
export { loadUser, resetUser, setUser } from './player';
export { logPurchaseEvent } from './purchase_events';
export { checkPendingPurchases, makePurchase, validatePayment } from './purchases';
export { promptForRating } from './rating';
export { setDataObjectModificationFn, setResponseCallbackFn } from './requests';
export {
  fetchSettings,
  initializeSettings,
  isFeatureEnabled,
  toggleSetting,
  updateSetting,
} from './settings';
export {
  appActivating,
  appResigning,
  clearNotificationBadge,
  qWakeUp,
  reboot,
  wakeBadgeManager,
} from './sleep';
export {
  pauseBackgroundMusic,
  playBackgroundMusic,
  playNextBackgroundMusic,
  playSoundEffect,
  preloadAudio,
  qSetBackgroundMusicVolume,
  qSetSoundFXVolume,
} from './sounds';
export { start } from './start';
export {
  addUserStat,
  qFetchUserStat,
  qGetActionCount,
  qResetActionCount,
  qResetUserStat,
  trackAction,
} from './stats';
export { getInAppPurchaseProductId } from './store_products';
export { setUserProperties, trackSessionStart } from './usage';
export { buildVersionInfo, checkUpdateAvailable, parseMobileVersionInfo } from './version';
