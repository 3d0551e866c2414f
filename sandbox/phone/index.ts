import type { Phone } from '../../src/phone';
import { PretendedAmazonStore } from './amazon_store';
import { PretendedStore } from './cross_store';
import { PhoneDesk } from './desk';
import { Disk } from './disk';
import { listenToHands } from './hands';
import { identify } from './identity';
import { leisure, measuring, services } from './services';
import { Shop } from './shop';
import { signIn } from './sign_in';
import { media } from './sounds';

declare global {
  var phoneDesk: PhoneDesk;
}

const TARGETS = ['android', 'ios', 'amazon-fireos'] as const;
const asked = new URLSearchParams(location.search).get('phone');
const target = TARGETS.find((name) => name === asked) ?? 'android';

// A wide window gets the panel beside the phone; one as small as a phone gets the page alone.
const panel = top === self && innerWidth > 700 && `/sandbox/panel?phone=${target}`;
// Under the name localhost the app takes itself for a page on a desk, and hears nothing of the phone.
const host = location.host.replace('localhost', '127.0.0.1');
if (panel || host !== location.host) {
  stop();
  location.replace(`//${host}${panel || `/?phone=${target}`}`);
} else {
  lendPhone();
}

function lendPhone(): void {
  const id = identify(target);
  const disk = new Disk(id);
  const desk = new PhoneDesk(target, disk);
  const shop = new Shop(desk, disk);
  const phone: Phone = {
    ...services(desk, disk, id),
    ...measuring(desk, id),
    ...leisure(desk),
    ...signIn(desk, disk, id),
    media,
    ...(target === 'amazon-fireos'
      ? { amazonStore: new PretendedAmazonStore(shop, id) }
      : { store: new PretendedStore(shop, target === 'ios') }),
  };
  globalThis.pretendedPhone = phone;
  globalThis.phoneDesk = desk;
  listenToHands(desk);
}
