import * as analytics from './analytics';
import { isSleeping } from './asleep';
import * as backButton from './back_button';
import * as baseUrl from './base_url';
import * as buttons from './buttons';
import { qWakeChat } from './chat';
import * as connection from './connection';
import * as contexts from './contexts';
import * as errors from './errors';
import { handleEvent } from './events';
import * as format from './format';
import * as gameServices from './game_services';
import * as launch from './launch';
import * as links from './links';
import * as loading from './loading';
import * as login from './login';
import { doNetworkUpdates } from './network_updates';
import * as player from './player';
import { logPurchaseEvent } from './purchase_events';
import * as purchases from './purchases';
import * as rating from './rating';
import * as requests from './requests';
import * as settings from './settings';
import * as sleep from './sleep';
import * as sounds from './sounds';
import { start } from './start';
import * as stats from './stats';
import { getInAppPurchaseProductId } from './store_products';
import * as usage from './usage';
import * as version from './version';

/** The app controller: everything that screens ask of the app, each duty in a module of its own. */
export const DrovekMobile = {
  start,
  handleEvent,
  isSleeping,
  qWakeChat,
  doNetworkUpdates,
  getInAppPurchaseProductId,
  logPurchaseEvent,
  ...analytics,
  ...backButton,
  ...baseUrl,
  ...buttons,
  ...connection,
  ...contexts,
  ...errors,
  ...format,
  ...gameServices,
  ...launch,
  ...links,
  ...loading,
  ...login,
  ...player,
  ...purchases,
  ...rating,
  ...requests,
  ...settings,
  ...sleep,
  ...sounds,
  ...stats,
  ...usage,
  ...version,
};
