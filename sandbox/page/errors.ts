import type { ErrorReporter } from '../../src/globals';

/**
 * A phone's log stays quiet, and only the error service hears what went wrong. Here whoever develops does, in the
 * browser's console and in the terminal.
 */
export function showErrors(): void {
  globalThis.errorReporter = { error: show('error'), warning: show('warn'), info() {} };
  // The browser itself shows what nobody has caught.
  addEventListener('error', ({ message, error }) => tell(error?.stack ?? message));
  addEventListener('unhandledrejection', ({ reason }) => tell(reason?.stack ?? String(reason)));
}

const show =
  (kind: 'error' | 'warn'): ErrorReporter['error'] =>
  (message, detail, done) => {
    done?.();
    if (message.startsWith('WindowOnError')) return;
    console[kind](message, detail);
    tell(message, detail);
  };

function tell(...error: [message: string, detail?: unknown]): void {
  navigator.sendBeacon('/sandbox/errors', JSON.stringify(error));
}
