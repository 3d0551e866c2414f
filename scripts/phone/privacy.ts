/**
 * What Apple wants to be told about: why the app reads these things of the phone. The plug-ins become part of its own
 * code, so their reasons belong here, too: Apple doesn't look for them in the bundles that plug-ins bring.
 */
const reasons = {
  // How long the start took.
  SystemBootTime: '35F9.1',
  // The dates of files of the app itself.
  FileTimestamp: 'C617.1',
  // Whether there is room for such a file.
  DiskSpace: 'E174.1',
  // An id that the app has made up for itself.
  UserDefaults: 'CA92.1',
};

const GAME = 'AppFunctionality';
const STATISTICS = 'Analytics';

/** What the app collects, and for what: the table in `docs/shipping.md`, in Apple's words. */
const collected = {
  Name: [GAME],
  EmailAddress: [GAME],
  // The friends who play too.
  Contacts: [GAME],
  UserID: [GAME, STATISTICS],
  DeviceID: [GAME, STATISTICS],
  PurchaseHistory: [GAME, STATISTICS],
  ProductInteraction: [STATISTICS],
  CoarseLocation: [STATISTICS],
  EmailsOrTextMessages: [GAME],
  CustomerSupport: [GAME],
  CrashData: [GAME],
  OtherDiagnosticData: [GAME],
};

const list = (items: string[]): string => `<array>${items.join('')}</array>`;
const texts = (start: string, names: string[]): string =>
  list(names.map((name) => `<string>${start}${name}</string>`));

const readings = Object.entries(reasons).map(
  ([name, reason]) => `
        <dict>
          <key>NSPrivacyAccessedAPIType</key>
          <string>NSPrivacyAccessedAPICategory${name}</string>
          <key>NSPrivacyAccessedAPITypeReasons</key>
          ${texts('', [reason])}
        </dict>`,
);

/** All of it belongs to a known player, and nobody follows them to other apps. */
const collections = Object.entries(collected).map(
  ([name, purposes]) => `
        <dict>
          <key>NSPrivacyCollectedDataType</key>
          <string>NSPrivacyCollectedDataType${name}</string>
          <key>NSPrivacyCollectedDataTypeLinked</key>
          <true />
          <key>NSPrivacyCollectedDataTypeTracking</key>
          <false />
          <key>NSPrivacyCollectedDataTypePurposes</key>
          ${texts('NSPrivacyCollectedDataTypePurpose', purposes)}
        </dict>`,
);

export const privacyManifest = `<privacy-manifest>
      <key>NSPrivacyTracking</key>
      <false />
      <key>NSPrivacyTrackingDomains</key>
      <array />
      <key>NSPrivacyAccessedAPITypes</key>
      ${list(readings)}
      <key>NSPrivacyCollectedDataTypes</key>
      ${list(collections)}
    </privacy-manifest>`;
