/*
 * Turns a failed or unusable answer into an error kind, then spreads it by notification, by error
 * report and by hook. `Network` calls `failed` when the HTTP result is not ok and `unreadable`
 * when a body came but could not be used. Both pass through `tell`, which alone obeys
 * `suppress_error_msg`.
 */
import { phone } from '../phone';
import type { HttpAnswer, HttpFailure, HttpRequest } from './http_client';
import type { NetworkHooks } from './network_hooks';
import type { NetworkRequest } from './network_request';
import type { ErrorKind, Framework, RequestOptions } from './types';

/**
 * Timeouts and lost connections are left out: they reach `tell` and the hook, but not
 * `framework.err`.
 */
const REPORTED: ErrorKind[] = ['connection_404', 'json_parse_error', 'unknown'];

/** Names what went wrong, and tells the app and the error-reporting service. */
export class NetworkFailures {
  constructor(
    private readonly framework: Framework,
    private readonly hooks: NetworkHooks,
  ) {}

  failed({ path, options }: NetworkRequest, http: HttpRequest, failure: HttpFailure): void {
    const { framework, hooks } = this;
    const online = framework.isConnected();
    const kind = errorKind(failure, online);
    framework.log(`Network :: Request failed with status ${failure.status}`);
    this.tell(kind, path, options);
    if (REPORTED.includes(kind)) {
      framework.err(`Network :: Unable to complete request [${kind}]`, {
        url: path,
        options,
        request_obj: http,
        response: failure,
        connection: phone.network?.type() ?? 'unknown',
        is_connected: online,
      });
    }
    // Runs even for requests with `suppress_error_msg`, and last, so an exception in the hook
    // cannot cost the notification or the report.
    hooks.failure?.(kind, path);
  }

  /** An answer came, but it is no JSON, or says nothing. It may hold anything, so its length must do for the report. */
  unreadable({ path, options }: NetworkRequest, { status, body }: HttpAnswer, empty: boolean): void {
    this.tell(empty ? 'empty_answer' : 'json_parse_error', path, options);
    this.framework.err('Network :: Unable to parse response', {
      url: path,
      options,
      status,
      length: String(body).length,
    });
  }

  private tell(kind: ErrorKind | 'empty_answer', path: string, { suppress_error_msg }: RequestOptions): void {
    if (suppress_error_msg === true) return;
    this.framework.notify('answer_lost', 'system', path);
    // While the app sleeps only `answer_lost` goes out, without the kind.
    if (!this.hooks.isAsleep()) this.framework.notify(kind, 'system');
  }
}

/**
 * The order matters: a timeout that carries status 0 must not count as a lost connection. Every
 * status from 400 up shares one kind, so 503 gives `connection_404` too.
 */
function errorKind({ status, statusText }: HttpFailure, online: boolean): ErrorKind {
  if (statusText === 'timeout') return 'connection_timeout';
  if (status === 0) return online ? 'connection_zero' : 'connection_lost';
  if (status >= 400) return 'connection_404';
  return statusText === 'parsererror' ? 'json_parse_error' : 'unknown';
}
