import type { Phone } from '../types';
import { type Done, type Fail, plugin } from './plugin';

/**
 * What stands around the page. Plug-ins: cordova-plugin-inappbrowser, cordova-plugin-statusbar,
 * cordova-plugin-fullscreen, phonegap-plugin-mobile-accessibility, cordova-plugin-globalization,
 * cordova-plugin-ionic-keyboard, and cordova-plugin-customurlscheme, which calls `handleOpenURL` by itself.
 * The splash screen belongs to the shell.
 */

export const browser = (): Phone['browser'] => plugin('cordova.InAppBrowser');
export const splash = (): Phone['splash'] => plugin('navigator.splashscreen');
export const statusBar = (): Phone['statusBar'] => plugin('StatusBar');
export const textZoom = (): Phone['textZoom'] => plugin('MobileAccessibility');

export function fullScreen(): Phone['fullScreen'] {
  const screen = plugin<{ immersiveMode(): void; showSystemUI(): void }>('AndroidFullScreen');
  return screen && { immersive: () => screen.immersiveMode(), showSystemBars: () => screen.showSystemUI() };
}

interface Globalization {
  dateToString(date: Date, done: Done<{ value: string }>, fail: Fail, options: object): void;
  getDatePattern(done: Done<DatePattern>, fail: Fail, options: object): void;
}

type DatePattern = Awaited<ReturnType<NonNullable<Phone['globalization']>['datePattern']>>;

export function globalization(): Phone['globalization'] {
  const service = plugin<Globalization>('navigator.globalization');
  if (!service) return undefined;
  return {
    async time() {
      const options = { formatLength: 'short', selector: 'time' };
      const { value } = await new Promise<{ value: string }>((done, fail) =>
        service.dateToString(new Date(), done, fail, options),
      );
      return value;
    },
    datePattern: () =>
      new Promise((done, fail) =>
        service.getDatePattern(done, fail, { formatLength: 'short', selector: 'date and time' }),
      ),
  };
}

interface Keyboard {
  hideKeyboardAccessoryBar?(hide: boolean): void;
  hideFormAccessoryBar?(hide: boolean): void;
}

export function keyboard(): Phone['keyboard'] {
  const board = plugin<Keyboard>('cordova.plugins.Keyboard') ?? plugin<Keyboard>('Keyboard');
  if (board?.hideKeyboardAccessoryBar) {
    return { hideAccessoryBar: (hide) => board.hideKeyboardAccessoryBar?.(hide) };
  }
  if (board?.hideFormAccessoryBar) return { hideAccessoryBar: (hide) => board.hideFormAccessoryBar?.(hide) };
  return undefined;
}

export function exit(): Phone['exit'] {
  const app = plugin<{ exitApp(): void }>('navigator.app');
  return app && (() => app.exitApp());
}
