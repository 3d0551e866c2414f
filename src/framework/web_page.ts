import { phone } from '../phone';
import type { LogService } from './types';

/** They run code in the app or reach into the phone. Stores and mail have schemes of their own, which may pass. */
const REFUSED = ['javascript:', 'data:', 'file:', 'intent:'];

export class WebPage {
  constructor(private readonly framework: LogService) {}

  openWebPage(url: string, target = '_system', features = 'location=yes'): void {
    this.framework.log(`Framework :: Opening URL [ ${url} ]`);
    if (REFUSED.includes(schemeOf(url))) {
      this.framework.warn('Framework :: Refused to open URL', { url });
      return;
    }
    const address = encode(url);
    if (phone.browser) {
      phone.browser.open(address, target, features);
      return;
    }
    // To a browser the phone's `_system` is the name of a window, which the game may not steer once it is open.
    const page = window.open(address, target === '_system' ? '_blank' : target, features);
    // A foreign page must not steer the game's.
    if (page) page.opener = null;
  }
}

/** Read as a browser reads it, which skips blanks and line breaks before and within the scheme. */
function schemeOf(url: string): string {
  try {
    return new URL(url).protocol;
  } catch {
    return '';
  }
}

/** Encodes what an address can't hold and leaves what is encoded already. */
const encode = (url: string): string => encodeURI(url).replace(/%25(?=[0-9a-f]{2})/gi, '%');
