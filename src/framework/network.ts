import { type HttpRequest, type HttpResult, send } from './http_client';
import { NetworkFailures } from './network_failures';
import type { NetworkHooks } from './network_hooks';
import { EMPTY, isSame, join, type NetworkRequest, readReply, toHttp } from './network_request';
import { ServerClock } from './server_clock';
import type { AskOptions, Callback, Framework, Reply, RequestOptions } from './types';

const DROPPED: Reply<never> = { state: 'dropped' };

const isWaitedFor = ({ options }: NetworkRequest): boolean =>
  options.ignore_lock !== true || options.suppress_load_fn !== true;

/** The one road to the game server. One ordinary request is in flight at a time; others are dropped. */
export class Network {
  private locked = false;
  private askedInFlight: NetworkRequest | null = null;
  private readonly inFlight = new Set<NetworkRequest>();
  private queue: NetworkRequest[] = [];
  /** What waits for its turn. */
  private readonly line: (() => void)[] = [];
  /** Who waits for the end of the queue. */
  private replays: ((done: true) => void)[] = [];
  private requestCount = 0;
  private lastRequestId: string | false = false;
  private debug = false;
  private readonly clock = new ServerClock();
  private readonly failures: NetworkFailures;

  constructor(
    private readonly framework: Framework,
    private readonly hooks: NetworkHooks,
  ) {
    this.failures = new NetworkFailures(framework, hooks);
  }

  /** Stays pending when the request is dropped. */
  qAjaxRequest(path: string, options?: RequestOptions): Promise<unknown> {
    return new Promise((resolve, reject) => {
      this.make(path, options, false, (reply) => {
        if (reply.state === 'answered') resolve(reply.answer);
        if (reply.state === 'failed') reject(reply.reason);
      });
    });
  }

  ajaxRequestWithCallback(
    path: string,
    options: RequestOptions,
    success: Callback,
    failure?: Callback,
  ): void {
    this.make(path, options, false, (reply) => {
      if (reply.state === 'answered') success.execute([reply.answer]);
      if (reply.state === 'failed') failure?.execute();
    });
  }

  /** Whoever asks knows the answer by its path. */
  ask<T>(path: string, options?: AskOptions): Promise<Reply<T>> {
    return new Promise((settle) => {
      this.make(path, options, true, settle as (reply: Reply<unknown>) => void);
    });
  }

  isNetworkUnlocked(): boolean {
    return !this.locked;
  }

  inTurn(work: () => void): void {
    if (this.isIdle()) work();
    else this.line.push(work);
  }

  giveUpRequests(late?: (path: string) => void): void {
    const waitedFor = [...this.inFlight].filter(isWaitedFor);
    this.locked = false;
    this.askedInFlight = null;
    this.hooks.loaded?.();
    for (const request of waitedFor) {
      const { path, options, settle } = request;
      const quiet = { ...options, ignore_lock: true, suppress_load_fn: true, suppress_error_msg: true };
      request.options = quiet;
      // A payment's answer is owed whoever waits.
      if (options.any_session === true) continue;
      request.settle = () => {
        // Unless the same was asked for again, and somebody waits for it.
        if (request.options === quiet) late?.(path);
      };
      settle(DROPPED);
    }
    this.goOn();
  }

  serverNow(): number {
    return this.clock.serverNow();
  }

  getLastRequestID(): string | false {
    return this.lastRequestId;
  }

  setNetworkDebugStatus(on: boolean): void {
    this.debug = on === true;
    this.framework.log(`Network :: ${this.debug ? 'Enabling' : 'Disabling'} Network Debug Status`);
  }

  /** Sends what waited while the app slept, one after another. Called again, it joins the replay that runs. */
  qProcessRequestQueue(): Promise<true> {
    if (this.queue.length > 0) {
      this.framework.log('Network :: Request Queue Not Empty - Processing ...');
    }
    return new Promise((resolve) => {
      this.replays.push(resolve);
      this.takeNext();
    });
  }

  private make(
    path: string,
    options: AskOptions = {},
    asked: boolean,
    settle: NetworkRequest['settle'],
  ): void {
    const session = this.framework.getSession();
    const settleAndTell = (reply: Reply<unknown>): void => {
      if (reply.state === 'dropped') this.framework.log(`Network :: Dropped the request to ${path}`);
      settle(reply);
    };
    this.start({ path, options: { ...options }, session, asked, settle: settleAndTell });
  }

  private start(request: NetworkRequest): void {
    const { path, options, settle } = request;
    if (!path) {
      this.framework.err('Network :: Unable to doRequest. Invalid URL', {
        url: path,
        options,
        last_req: this.lastRequestId,
        req_cnt: this.requestCount,
      });
      settle(DROPPED);
    } else if (options.dont_sleep !== true && this.hooks.isAsleep()) {
      this.framework.log(`Network :: Queuing request to ${path}`);
      if (options.can_queue === true) this.enqueue(request);
      else settle(DROPPED);
    } else {
      options.rb_request_count = this.requestCount++;
      if (this.isFree(request)) this.transmit(request);
      else if (options.waits === true) this.line.push(() => this.resume(request));
      else settle(DROPPED);
    }
  }

  /** Whoever waited for a turn may have signed out meanwhile. */
  private resume(request: NetworkRequest): void {
    if (request.session === this.framework.getSession()) this.start(request);
    else request.settle(DROPPED);
  }

  private enqueue(request: NetworkRequest): void {
    this.queue.push(request);
    request.options.queued?.();
  }

  /**
   * Any request that completes frees the lock, also one that ignored it. So what screens ask for has a lock of
   * its own: a double tap must not pay twice.
   */
  private isFree({ options, asked }: NetworkRequest): boolean {
    return options.ignore_lock === true || !(this.locked || (asked && this.askedInFlight));
  }

  private isIdle(): boolean {
    return !this.locked && !this.askedInFlight && ![...this.inFlight].some(isWaitedFor);
  }

  private transmit(request: NetworkRequest): void {
    const { options } = request;
    const first = options.once === true && [...this.inFlight].find((other) => isSame(other, request));
    if (options.suppress_load_fn !== true) this.hooks.loading?.();
    if (options.req_id) this.lastRequestId = options.req_id;
    if (options.ignore_lock !== true) {
      this.locked = true;
      if (request.asked) this.askedInFlight = first || request;
    }
    if (first) join(first, request);
    else this.dispatch(request);
  }

  private dispatch(request: NetworkRequest): void {
    const { path } = request;
    const http = toHttp(request, this.framework.config('base_url') || '', this.hooks);
    if (this.debug) {
      this.framework.log(`Network :: Firing Request to ${path}. Options [${JSON.stringify(http)}]`);
    }
    this.inFlight.add(request);
    const asked = Date.now();
    const heard = (headers: Headers) => this.clock.learn(headers.get('date'), asked);
    send(http, heard).then((result) => this.complete(request, http, result));
  }

  private complete(request: NetworkRequest, http: HttpRequest, result: HttpResult): void {
    this.inFlight.delete(request);
    this.locked = false;
    if (this.askedInFlight === request) this.askedInFlight = null;
    const { path, options, settle } = request;
    const isCurrent = () => request.session === this.framework.getSession();
    let reply = readReply(result, request);
    try {
      if (options.suppress_load_fn !== true) this.hooks.loaded?.();
      if (isCurrent() && this.announce(request, http, result, reply)) reply = DROPPED;
    } catch (error) {
      // Whatever fails on the way, the caller still waits for its answer.
      this.framework.err('Network :: Unable to handle response', { url: path, error });
    }
    // The answer itself may have ended the sign-in.
    settle(isCurrent() || options.any_session === true ? reply : DROPPED);
    this.goOn();
  }

  private goOn(): void {
    this.takeNext();
    this.callNext();
  }

  private callNext(): void {
    if (this.line.length === 0) return;
    // What the caller asks for next goes first.
    setTimeout(() => {
      if (!this.isIdle()) return;
      this.line.shift()?.();
      // It may have had nothing to ask for any more.
      this.callNext();
    });
  }

  /** Tells the app. Gives true when it has seen to the whole answer: then nothing is left for who asked. */
  private announce(
    request: NetworkRequest,
    http: HttpRequest,
    result: HttpResult,
    reply: Reply<unknown>,
  ): boolean {
    if (!result.ok) {
      this.failures.failed(request, http, result);
    } else if (reply.state === 'answered') {
      if (this.debug) this.framework.log(`Network :: Response [${JSON.stringify(reply.answer)}]`);
      return this.hooks.success?.(reply.answer, request.path, request.options) ?? false;
    } else if (reply.state === 'failed') {
      this.failures.unreadable(request, result, reply.reason === EMPTY);
    }
    return false;
  }

  private takeNext(): void {
    if (this.replays.length === 0) return;
    const session = this.framework.getSession();
    while (this.queue[0] && this.queue[0].session !== session) this.queue.shift()?.settle(DROPPED);
    const [next] = this.queue;
    if (!next) {
      for (const done of this.replays.splice(0)) done(true);
    } else if (this.isFree(next) && !this.hooks.isAsleep()) {
      // Otherwise it keeps its place: the next request that completes takes it along.
      this.queue.shift();
      this.start(next);
    }
  }
}
