import { framework } from '../../../plugins/framework';
import { showCard } from '../../../ui/cards';
import { tellNews } from '../../../ui/news';

/** Whether this is a browser, whose players may want the app. */
export const offersApp = (): boolean =>
  !framework.isNativeApp() && framework.config('disable_native_download') !== true;

/** Offers the app to players on an iPhone or iPad. The card counts how often it was put off, and until when. */
export function offerIosApp(): void {
  if (!offersApp() || !/iPad|iPhone/.test(navigator.userAgent)) return;
  const putOffUntil = Number(framework.getInteger('apple_native_install_ts'));
  const tries = framework.getCounterValue('apple_native_install_count');
  if (putOffUntil * 1000 > Date.now() || tries >= Number(framework.config('max_app_install_tries'))) return;
  tellNews(() => showCard('install_ios_app'));
}
