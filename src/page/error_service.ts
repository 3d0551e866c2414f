import deployment from '../app/config/deployment.json' with { type: 'json' };
import { withoutSecrets } from '../framework/secrets';
import type { ErrorReporter } from '../globals';

const RETRY = 60_000;
/** Enough to tell what went wrong at the start of a phone without a connection. */
const MOST_WAITING = 50;

/** Loads the error-reporting service. The game doesn't wait for its script: reports do, until it has come. */
export function openErrorService(
  server = deployment.error_service,
  address = deployment.error_service_script,
  accessToken = deployment.error_service_token,
): void {
  if (!address || !accessToken) return;
  const waiting: ((service: ErrorReporter) => void)[] = [];
  const later = (report: (typeof waiting)[number]) => {
    if (waiting.length < MOST_WAITING) waiting.push(report);
  };
  globalThis.errorReporter = {
    error: (...report) => later((service) => service.error(...report)),
    warning: (...report) => later((service) => service.warning(...report)),
    info: (...report) => later((service) => service.info(...report)),
    configure: (...options) => later((service) => service.configure?.(...options)),
  };
  // The service's script reads this, and takes the stand-in's place under the same name.
  globalThis._rollbarConfig = {
    accessToken,
    endpoint: `${server}/api/1/item/`,
    globalAlias: 'errorReporter',
    // It would send along what was tapped, typed and requested.
    autoInstrument: false,
    transform: hideSecrets,
  };
  load(address, () => {
    for (const report of waiting) report(globalThis.errorReporter!);
  });
}

function load(address: string, loaded: () => void): void {
  const script = Object.assign(document.createElement('script'), { src: address, async: true });
  script.onload = loaded;
  script.onerror = () => {
    script.remove();
    setTimeout(() => load(address, loaded), RETRY);
  };
  document.head.append(script);
}

/** Whoever reports, and whatever an error's own text holds: no secret leaves the phone. */
function hideSecrets(report: object): void {
  Object.assign(report, withoutSecrets(report));
}
