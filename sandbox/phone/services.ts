/*
 * Builds the parts of the pretended phone that need no shop and no account, as plain objects that
 * `index.ts` merges into one. Calls that a real phone would pass to a service end as a line in the
 * desk's log, a question to the person, or nothing at all. What must last goes to the disk;
 * everything else lives in closures and is gone after a reload.
 */
import type { Phone } from '../../src/phone';
import type { PhoneDesk } from './desk';
import type { Disk } from './disk';

const MODELS = {
  android: { platform: 'Android', model: 'Pixel 8', version: '14' },
  'amazon-fireos': { platform: 'Android', model: 'KFTRWI', version: '11' },
  ios: { platform: 'iOS', model: 'iPhone15,4', version: '17.4' },
};

/** What every phone has. */
export function services(desk: PhoneDesk, disk: Disk, id: string): Partial<Phone> {
  // The cast holds only while MODELS has an entry for each target.
  const target = desk.target as keyof typeof MODELS;
  // Amazon's devices count as Android here: they get `fullScreen` and no keychain.
  const android = target !== 'ios';
  const connection = () => (navigator.onLine ? 'wifi' : 'none');
  const entry = (key: string, service: string) => `${service}.${key}`;

  return {
    device: { ...MODELS[target], uuid: id },
    native: { appVersion: '3.17.0', buildVersion: '3170', isTestLab: false },
    network: { type: connection, refresh: async () => connection() },
    files: disk.files,
    browser: {
      open(url, target, features) {
        desk.note(`Opened ${url}`);
        // Inside this method `open` is still the window's own function, since a method's name
        // isn't in scope in its body. `target` is the parameter, not the phone's target. A browser
        // knows no `_system`, so a new tab stands for it.
        open(url, target === '_system' ? '_blank' : target, features);
      },
    },
    splash: { show() {}, hide() {} },
    statusBar: { hide() {} },
    textZoom: { usePreferredTextZoom() {} },
    ...(android && { fullScreen: { immersive() {}, showSystemBars() {} } }),
    globalization: {
      // Newer browsers put a narrow no-break space before AM or PM; it becomes a plain one.
      time: async () => new Date().toLocaleTimeString('en-US', { timeStyle: 'short' }).replace(/\s/g, ' '),
      // The offset is in seconds, positive east of Greenwich, while `getTimezoneOffset` gives
      // minutes, positive to the west: 300 in New York's winter becomes -18000. Starting from 0
      // avoids -0 for UTC. Summer time is already contained in it.
      datePattern: async () => ({
        pattern: 'M/d/yy h:mm a',
        timezone: Intl.DateTimeFormat().resolvedOptions().timeZone,
        utc_offset: 0 - 60 * new Date().getTimezoneOffset(),
        dst_offset: 0,
      }),
    },
    ...(!android && {
      keychain: {
        // A missing key gives false rather than undefined; `??` lets a kept empty string through.
        get: async (key, service) => (await disk.recall<string>('keychain', entry(key, service))) ?? false,
        set: (key, service, value) => disk.keep('keychain', entry(key, service), value),
        remove: (key, service) => disk.forget('keychain', entry(key, service)),
      },
    }),
    clipboard: {
      async copy(text) {
        desk.note(`Copied ${text}`);
        // The clipboard is absent outside secure contexts and may refuse to write. Neither fails
        // the copy, which is in the log already.
        await navigator.clipboard?.writeText(text).catch(() => {});
      },
    },
    keyboard: { hideAccessoryBar() {} },
    async exit() {
      // A page can't close itself as an app does, so a dialog stands in. Its answer isn't looked
      // at: Escape starts the game anew, too.
      await desk.ask('closed', { title: 'The game is closed.', choices: { open: 'Open it again' } });
      desk.kill();
    },
  };
}

/** Services that count players, and those that reach them. */
export function measuring(desk: PhoneDesk, id: string): Partial<Phone> {
  // These are the very arrays that the desk walks through, so handlers must be added to them and
  // the arrays never replaced.
  const { running, paused } = desk.messageHandlers;
  return {
    analytics: {
      logEvent: async (name, params) => desk.note(`Event ${name} ${params ? JSON.stringify(params) : ''}`),
      setScreen: async (name) => desk.note(`Screen ${name}`),
      setUserId: async (user) => desk.note(`User ${user}`),
      setUserProperty: async (name, value) => desk.note(`Property ${name} ${value}`),
      setEnabled: async (enabled) => desk.note(`Analytics ${enabled ? 'on' : 'off'}`),
    },
    attribution: {
      delayInitToCheckForSearchAds() {},
      setIdentity() {},
      // Gives the last link opened since the page loaded, at each call. A kill makes a new desk
      // and so forgets it.
      init: async () => (desk.openedBy ? { '+non_branch_link': desk.openedBy } : {}),
      userCompletedAction: async (action, data) =>
        desk.note(`Action ${action} ${data ? JSON.stringify(data) : ''}`),
    },
    advertising: { info: async () => ({ aaid: `ad-${id}`, limitAdTracking: false }) },
    push: {
      onMessage: (handler) => void running.push(handler),
      onBackgroundMessage: (handler) => void paused.push(handler),
      onTokenRefresh() {},
      getToken: async () => `push-${id}`,
      setBadge: (count) => desk.note(`Badge ${count}`),
      requestPermission: () =>
        desk.ask('push_permission', {
          title: 'Morvaine wants to send you messages.',
          choices: { allow: 'Allow', cancel: "Don't allow" },
        }),
    },
  };
}

/** Dialogs and services that a player meets. */
export function leisure(desk: PhoneDesk): Partial<Phone> {
  let signedIn = false;
  // Does nothing until `onLogin` sets a handler; a later handler replaces the earlier one.
  let welcome = (_player: object) => {};
  return {
    games: {
      setup: async () => {},
      isLoggedIn: () => signedIn,
      onLogin(success) {
        welcome = success;
      },
      login(success) {
        // Set before the handlers run, so that one which asks `isLoggedIn` hears true.
        signedIn = true;
        welcome({ playerId: 'g1', playerDisplayName: 'Player' });
        success?.();
      },
      submitScore(id, score, success) {
        desk.note(`Score ${id} ${score}`);
        success?.();
      },
      unlockAchievement(id, success) {
        desk.note(`Achievement ${id}`);
        success?.();
      },
    },
    review: {
      isSupported: () => true,
      async rate() {
        const answer = await desk.ask('rate', {
          title: 'Do you like Morvaine?',
          choices: { rate: 'Five stars', fail: 'Let it fail' },
        });
        // Only `fail` is an error; a dialog closed with Escape ends like a rating.
        if (answer === 'fail') throw new Error('The store is out of order');
      },
    },
    shareSheet: {
      async share(options) {
        const answer = await desk.ask('share', {
          title: `Share? ${options.message ?? ''} ${options.url}`,
          choices: { share: 'Share', cancel: 'Cancel', fail: 'Let it fail' },
        });
        if (answer === 'fail') throw new Error('Nothing to share with');
        // Cancelling is a normal outcome with `completed` false, unlike a failure, which throws.
        return { completed: answer === 'share' };
      },
    },
  };
}
