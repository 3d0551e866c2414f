import * as device from './bridge/device';
import * as files from './bridge/files';
import * as measuring from './bridge/measuring';
import * as screen from './bridge/screen';
import * as services from './bridge/services';
import * as signIn from './bridge/sign_in';
import * as stores from './bridge/stores';
import type { Phone } from './types';

/** One function a service, named after it. Each looks for its plug-in anew: this script loads before the plug-ins. */
const finders: { [Service in keyof Phone]-?: () => Phone[Service] } = {
  ...device,
  ...files,
  ...measuring,
  ...screen,
  ...services,
  ...signIn,
  ...stores,
};

/** A real device, as the shell's plug-ins offer it. */
export const bridge: Phone = Object.defineProperties(
  {},
  Object.fromEntries(Object.entries(finders).map(([service, find]) => [service, { get: find }])),
);
