import { phone } from '../../phone';
import { framework } from '../../plugins/framework';
import { QUIETLY } from '../../ui/action';
import { getCurrentContext } from './contexts';

interface SavedError {
  message: string;
  data: object;
}

/** Uncaught errors go to the error service, once a message; what it didn't confirm is sent at the next start. */
export function setErrorHandlerFn(): void {
  window.onerror = (message, url, line, column, error) => {
    reportUncaught(String(message), url, line, column, error);
  };
  window.onunhandledrejection = ({ reason }) => {
    const error = reason instanceof Error ? reason : new Error(String(reason));
    reportUncaught(error.message, '', 0, 0, error);
  };
  resendLeftOver();
  globalThis.errorReporter?.configure?.({ checkIgnore: isKnownError });
}

function reportUncaught(message: string, Url = '', Line = 0, Column = 0, ErrorObj: unknown = null): void {
  const data = {
    Url,
    Line,
    Error: message,
    ReqID: framework.getLastRequestID(),
    Column,
    Version: framework.config('version'),
    ErrorObj,
    Context: getCurrentContext(),
  };
  const last = framework.getObject<SavedError>('qor_last_error');
  if (globalThis.errorReporter && (!last || last.message !== message)) {
    framework.writeObject('qor_last_error', { message, data });
    framework.writeObject('qor_last_error_saved', { message, data });
    globalThis.errorReporter.error(`WindowOnError :: ${message}`, data, (failure) => {
      if (!failure) framework.deleteItem('qor_last_error_saved');
    });
  }
  if (framework.config('env') === 'dev') console.error(`WindowOnError :: ${message}`, data);
}

function resendLeftOver(): void {
  const left = framework.getObject<SavedError>('qor_last_error_saved');
  if (!globalThis.errorReporter || !left) return;
  globalThis.errorReporter.error(`WindowOnError (recovered) :: ${left.message}`, left.data);
  framework.deleteItem('qor_last_error_saved');
}

/** The service also catches errors by itself: those that repeat the last one are dropped. */
function isKnownError(uncaught: boolean, _args: unknown[], payload: unknown): boolean {
  if (!uncaught) return false;
  const { trace, message } =
    (payload as { body?: { trace?: ErrorTrace; message?: { body?: string } } }).body ?? {};
  const text = trace?.exception?.message ?? message?.body;
  if (!text || text === framework.getString('qor_last_uncaught_saved')) return true;
  framework.writeString('qor_last_uncaught_saved', text);
  return false;
}

interface ErrorTrace {
  exception?: { message?: string };
}

/** A short notice to the game server's log collector. */
export async function logGraylogNotice(message: string, data?: unknown): Promise<void> {
  const reply = await framework.ask('log_notice/', {
    may_be_empty: true,
    ...QUIETLY,
    data: { log_msg: message, ...(data !== undefined && { log_data: data }) },
  });
  if (reply.state === 'answered') framework.log('DrovekMobile :: Success logging notice to Graylog');
  else framework.log(`DrovekMobile :: Failed to log to Graylog ${JSON.stringify(reply)}`);
}

/** Tells the server when another account signs in on the same device and network. */
export function trackAccountSigninChanges(): void {
  const user = framework.fetchObject('user');
  const network = framework.getNetwork();
  if (!user || !network) return;
  const known = framework.getObject<Record<string, { user_id: unknown }>>('saved_signin') || {};
  const current = {
    level: user.get('lvl'),
    user_id: user.get('user_id'),
    network,
    device_uuid: phone.device?.uuid ?? '',
    platform: framework.currentTarget(),
  };
  const before = known[network];
  if (before && String(before.user_id) === String(current.user_id)) return;
  if (before) {
    logGraylogNotice('DrovekMobile :: new account signin on same network', {
      new_data: current,
      old_data: before,
    });
  }
  framework.writeObject('saved_signin', { ...known, [network]: current });
}
