import type { Framework } from '../framework/types';
import { phone } from '../phone';
import { openErrorService } from './error_service';
import { keepOpenedLink } from './opened_link';
import { scaleFor, viewportContent } from './scale';
import { read, write } from './storage';

globalThis._framework = null;
openErrorService();
// Once the app has started, it reports what nobody has caught.
addEventListener('error', ({ message, error }) => {
  if (!_framework) globalThis.errorReporter?.error(`WindowOnError :: ${message}`, { ErrorObj: error });
});
globalThis.window_scale = scaleFor(screen, navigator.userAgent);
if (window_scale !== 1) {
  document.getElementById('viewport')?.setAttribute('content', viewportContent(window_scale));
}

// iOS shows what is pressed (`:active`) only on a page that listens to touches.
document.addEventListener('touchstart', () => {}, { passive: true });

// The boot hides the splash screen too; a slow one must not leave the player before a frozen picture.
setTimeout(hideSplashScreen, 1000);

/** The phone's shell calls this when a link opens the app. The running game has one of its own. */
globalThis.handleOpenURL = keepOpenedLink;

// On a developer's desk no shell says that the device is ready.
if (location.hostname === 'localhost' && /^8\d{3}$/.test(location.port)) {
  onDeviceReady();
} else {
  document.addEventListener('deviceready', onDeviceReady, { once: true });
  document.addEventListener('pause', onDevicePause);
  document.addEventListener('resume', onDeviceResume);
}

function onDeviceReady(): void {
  globalThis.isAppBackgrounded = false;
  globalThis.hasBootedAppHome = false;
  trackLaunch();
  FrameworkInit.boot(globalThis.AppConfig, bootApplication);
}

function onDevicePause(): void {
  globalThis.isAppBackgrounded = true;
  _framework?.appResigningCallback();
}

function onDeviceResume(): void {
  globalThis.isAppBackgrounded = false;
  _framework?.appActivatingCallback();
}

function bootApplication(framework: Framework): void {
  globalThis._framework = framework;
  hideSplashScreen();
  DrovekMobile.start(framework);
}

function hideSplashScreen(): void {
  phone.splash?.hide();
  phone.statusBar?.hide();
}

function trackLaunch(): void {
  const { analytics, native } = phone;
  if (!analytics) return;
  // Robots that try out the app in a test lab are no players.
  if (native?.isTestLab === true) {
    analytics.setEnabled(false).catch(() => {});
    return;
  }
  const first = read('launch_flag') === null;
  if (first) write('launch_flag', 'true');
  analytics.logEvent(first ? 'first_launch' : 'launch').catch(() => {});
}
