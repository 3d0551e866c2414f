/*
 * Keeps the functions that the app plugs into the request cycle; `Network`, `toHttp` and
 * `NetworkFailures` read them at the moment of use. A later setter call therefore replaces the
 * earlier function. Unset hooks are skipped, except `isAsleep`, which is called unchecked and so
 * needs its default.
 */
import type { ErrorKind, FormFields, LogService, RequestOptions } from './types';

/** What the app lets the network layer do around its requests. */
export class NetworkHooks {
  loading?: () => void;
  loaded?: () => void;
  changeUrl?: (url: string) => string;
  /**
   * Called without `this`, like `changeUrl`, and given `undefined` when the request has no fields.
   */
  changeData?: (data?: FormFields) => FormFields;
  /**
   * Returning true keeps the answer from whoever asked: `Network` then settles the request as
   * dropped.
   */
  success?: (answer: unknown, path: string, options: RequestOptions) => boolean;
  failure?: (kind: ErrorKind, path: string) => void;
  isAsleep: () => boolean = () => false;

  constructor(private readonly framework: LogService) {}

  setLoadingFunction(fn: () => void): void {
    this.framework.log('Network :: Setting Loading Function');
    this.loading = fn;
  }

  setLoadedFunction(fn: () => void): void {
    this.framework.log('Network :: Setting Loading Complete Function');
    this.loaded = fn;
  }

  setURLModificationFn(fn: (url: string) => string): void {
    this.framework.log('Network :: Setting URL Modification Function');
    this.changeUrl = fn;
  }

  setDataObjectModificationFn(fn: (data?: FormFields) => FormFields): void {
    this.framework.log('Network :: Setting Data Modification Function');
    this.changeData = fn;
  }

  setResponseCallbackFn(success: NetworkHooks['success'], failure: NetworkHooks['failure']): void {
    this.framework.log('Network :: Setting Response Callback Function');
    this.success = success;
    this.failure = failure;
  }

  setApplicationSleepStatusFn(fn: () => boolean): void {
    this.framework.log('Network :: Setting Sleep Status Check Function');
    this.isAsleep = fn;
  }
}
