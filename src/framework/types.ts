import type { ActionPath, AnswerTo } from '../contract';
import type { Channel, EventName, Events } from '../events';
import type { Classes, ClassName, Modules, SharedObjects, Views } from '../registry';

/** Anything that follows the event bus. */
export interface Subscriber {
  handleEvent(event: EventName, data: EventData): void;
  view_id?: string | null;
  view_name?: string | null;
}

// biome-ignore lint/suspicious/noExplicitAny: each event carries a record of its own
export type EventData = any;

export interface CallbackSpec {
  // biome-ignore lint/suspicious/noExplicitAny: a callback takes what its caller hands it
  fn: (...args: any[]) => unknown;
  scope: object;
  args: unknown[];
  cb_id?: string;
  persistent?: boolean;
}

/** A deferred call that stays silent once the component it belongs to is gone. */
export interface Callback {
  execute(extra?: unknown): void;
  disable(): void;
  destroy(): void;
}

/** Form fields; lists and records travel as `name[]` and `name[key]`. */
export type FormFields = Record<string, unknown>;

/** A flag counts only when it is exactly true. */
export interface RequestOptions {
  /**
   * Who asks. Reports to the error service name the last one that was sent, so none in use is renamed. A new request
   * works without: a report then names the one before.
   */
  req_id?: string;
  data?: FormFields;
  method?: string;
  absolute_url?: boolean;
  do_not_modify?: boolean;
  cache?: boolean;
  data_type?: string;
  jsonpCallback?: string;
  timeout?: number;
  ignore_lock?: boolean;
  can_queue?: boolean;
  dont_sleep?: boolean;
  suppress_load_fn?: boolean;
  suppress_error_msg?: boolean;
  dont_parse?: boolean;
  dont_track?: boolean;
  rb_request_count?: number;
  /** Hand the answer over even when another player has signed in since: a paid receipt must be settled. */
  any_session?: boolean;
}

export type ErrorKind =
  | 'connection_timeout'
  | 'connection_lost'
  | 'connection_zero'
  | 'connection_404'
  | 'json_parse_error'
  | 'unknown';

/** How a request through `ask` ended. It always ends. */
export type Reply<T> =
  { state: 'answered'; answer: T } | { state: 'failed'; reason: unknown } | { state: 'dropped' };

export interface AskOptions extends RequestOptions {
  /** The app sleeps: the request waits and settles when it is replayed. */
  queued?: () => void;
  /** While another request is under way, this one waits for its turn instead of being dropped. */
  waits?: boolean;
  /** An answer that says nothing, such as `null`, will do as well. */
  may_be_empty?: boolean;
  /** It pays, sends or fights: asked again after it was given up, it takes the answer under way. */
  once?: boolean;
}

interface NetworkService {
  qAjaxRequest(path: string, options?: RequestOptions): Promise<unknown>;
  ajaxRequestWithCallback(path: string, options: RequestOptions, success: Callback, failure?: Callback): void;
  /** The request that screens act through: it settles whatever happens, and a double tap sends once. */
  ask<Path extends ActionPath>(path: Path, options?: AskOptions): Promise<Reply<AnswerTo<Path>>>;
  /** Other servers have no contract. */
  ask(url: string, options: AskOptions & { absolute_url: true }): Promise<Reply<unknown>>;
  setLoadingFunction(fn: () => void): void;
  setLoadedFunction(fn: () => void): void;
  setDataObjectModificationFn(fn: (data?: FormFields) => FormFields): void;
  setURLModificationFn(fn: (url: string) => string): void;
  /** What `success` gives true for reaches nobody else. */
  setResponseCallbackFn(
    success: (answer: unknown, path: string, options: RequestOptions) => boolean,
    failure: (kind: ErrorKind, path: string) => void,
  ): void;
  setApplicationSleepStatusFn(fn: () => boolean): void;
  isNetworkUnlocked(): boolean;
  /** Does the work at once, or when the requests before it have their answers. */
  inTurn(work: () => void): void;
  /**
   * The player waits no longer: who asked hears that the request was dropped, and the next one can go. What the
   * server answers all the same still renews the player's record, and `late` hears of it.
   */
  giveUpRequests(late?: (path: string) => void): void;
  qProcessRequestQueue(): Promise<true>;
  /**
   * The server's time in milliseconds since 1970, for whatever is compared with a moment that it names. What only lasts
   * for a while on this phone goes by the phone's own clock.
   */
  serverNow(): number;
  getLastRequestID(): string | false;
  setNetworkDebugStatus(on: boolean): void;
  setUserIDFetchFunction(fn: unknown): void;
}

export type Target = 'ios' | 'android' | 'amazon-fireos' | 'web';

export interface ConfigService {
  /** `badge.poll_interval` reads `badge_settings.poll_interval`; what is missing reads as false. */
  // biome-ignore lint/suspicious/noExplicitAny: the reader names the type it expects
  config<T = any>(key: string): T | false;
  allConfig(): Record<string, unknown>;
  setConfig(key: string, value: unknown): void;
  extendConfigValues(values: object): void;
  currentTarget(): Target;
  isNativeApp(): boolean;
}

export interface LogService {
  /** Only developers read these lines: a function is asked for its message when one does. */
  log(message: unknown, extra?: unknown): void;
  warn(message: unknown, detail?: unknown): void;
  err(message: unknown, detail?: unknown): void;
  info(message: unknown, detail?: unknown): void;
  activeMonitor(): void;
}

/** What an event doesn't carry can't be handed over. */
type Carried<Data> = undefined extends Data ? [data?: Data] : [data: Data];

export interface EventService {
  newCallback(spec: CallbackSpec): Callback;
  subscribe(subscriber: Subscriber, channels: Channel | Channel[]): void;
  /** Without channels, from all of them. */
  unsubscribe(subscriber: Subscriber, channels?: Channel | Channel[]): void;
  notify<C extends Channel, E extends keyof Events[C] & string>(
    event: E,
    channel: C,
    ...data: Carried<Events[C][E]>
  ): void;
  fetchSubscibers(): Record<string, Subscriber[]> | undefined;
  listenFor(event: string, callback: Callback): void;
  stopListenFor(event: string): void;
  trigger(event: string, data?: unknown): void;
}

export interface ObjectService {
  newObject<K extends ClassName>(name: K): InstanceType<Classes[K]> | false;
  fetchObject<K extends keyof SharedObjects>(key: K, className?: ClassName): SharedObjects[K] | false;
  storeObject<K extends keyof SharedObjects>(key: K, object: SharedObjects[K]): void;
  deleteObject(key: string): void;
  resetObjects(): void;
}

// biome-ignore lint/suspicious/noExplicitAny: any operation
type Operation = (...args: any[]) => any;
/** The list of arguments may be missing only where the operation needs none. What is no operation takes no call. */
type Call<O> = O extends Operation
  ? [] extends Parameters<O>
    ? [args?: Parameters<O>]
    : [args: Parameters<O>]
  : [never];
type Result<O> = O extends Operation ? ReturnType<O> : never;
/** An operation that promises nothing can't be waited for. */
type AsyncCall<O> = Result<O> extends Promise<unknown> ? Call<O> : [never];

interface ModuleService {
  /** A call that fails, or whose module isn't loaded, gives false: the types leave that out. */
  plugin<C extends keyof Modules, O extends keyof Modules[C] & string>(
    className: C,
    operation: O,
    ...args: Call<Modules[C][O]>
  ): Result<Modules[C][O]>;
  qPlugin<C extends keyof Modules, O extends keyof Modules[C] & string>(
    className: C,
    operation: O,
    ...args: AsyncCall<Modules[C][O]>
  ): Promise<Awaited<Result<Modules[C][O]>>>;
  isModuleLoaded(className: string): boolean;
  isModuleRegistered(key: string): boolean;
  fetchModule(key: string): object | false;
  fetchModuleByName<C extends keyof Modules>(className: C): Modules[C] | false;
  deleteModules(): void;
  registerPlugin(key: string, value: unknown): void;
  getPlugin(key: string): unknown;
  pluginExists(key: string): boolean;
}

interface ViewService {
  newView<K extends ClassName>(name: K, options?: object): InstanceType<Classes[K]>;
  /** Creates the view at first; with options, runs its `postInit` again. */
  getPersistentView<K extends keyof Views>(key: K, className?: ClassName, options?: object): Views[K];
  fetchView<K extends keyof Views>(key: K): Views[K] | false;
  registerPersistentView(view: object, key: string): void;
  setViewAsActive(view: object, args?: unknown): void;
  setViewAsActiveWithFunction(view: object, method: string, args?: unknown): void;
}

interface TemplateService {
  /** The rendered text of a template. Screens use `html` and `draw` of `ui/markup` instead. */
  html(id: string, variables?: object | object[]): string;
  setBaseTemplateVariableObject(variables: object): void;
  getBaseTemplateVariableObject(): Record<string, unknown> | false;
}

export interface UtilityService {
  generateID(): string;
  // biome-ignore lint/suspicious/noExplicitAny: names anything global
  parseNameSpaces(name: string): any;
  startTimer(key?: string): string;
  stopTimer(key: string): number | false;
  setTimerDebugStatus(on: boolean): void;
  registerPromise(deferred: { resolve(value: unknown): void; reject(value: unknown): void }): void;
  resolve(value?: unknown): void;
  reject(value?: unknown): void;
}

export interface StorageObserver {
  respondToLocalStorageChange(key: string, value: unknown, old: string | false): void;
  respondToLocalStorageDeletion(key: string, old: string | false): void;
}

export interface StorageService {
  getString(key: string): string | false;
  /** Writes tell whether the value was stored. A full storage is reported, never thrown. */
  writeString(key: string, value: string): boolean;
  // biome-ignore lint/suspicious/noExplicitAny: the reader names the type it expects
  getObject<T = any>(key: string): T | false;
  writeObject(key: string, value: unknown): boolean;
  getInteger(key: string): number | false;
  writeInteger(key: string, value: number | string): boolean;
  isFlagSet(key: string): boolean;
  setFlag(key: string, value?: unknown): boolean;
  deleteItem(key: string): void;
  clearLocalStorage(): void;
  getCounterValue(key: string): number;
  incrementCounter(key: string, step?: number | string): boolean;
  watchLocalStorage(keys: string | string[], observer: StorageObserver): void;
  fillLocalStorage(priority?: string): void;
  isInPrivateMode(): boolean;
}

/** `fb` Facebook, `gg` Google, `aa` Apple, `anon` guest and Amazon, `pass` the maker's account network. */
export type NetworkKey = 'fb' | 'gg' | 'aa' | 'anon' | 'pass';

export interface SignInService {
  qCheckAuthStatus(): Promise<boolean>;
  qAuthFB(): Promise<boolean>;
  qInitFB(): Promise<true>;
  qAuthGoogle(): Promise<boolean>;
  qAuthApple(): Promise<boolean>;
  qAuthAmazon(): Promise<true>;
  qAuthAnon(): Promise<true>;
  qAuthSaved(network: NetworkKey): Promise<boolean>;
  qAuthPass(path: string, user: string, password: string, options?: RequestOptions): Promise<boolean>;
  qLogout(): Promise<true>;
  qWriteKeyChainEntry(key: string, service: string, value: string): Promise<boolean>;
  isAuthenticated(network?: NetworkKey): boolean;
  getNetwork(): NetworkKey | false;
  getAccessToken(): string | false;
  getAuthSecret(): string | false;
  getSignedRequest(): string | false;
  refreshSignedRequest(signedRequest: string): void;
  /** Counts sign-ins and sign-outs, so that a late answer can be told from a current one. */
  getSession(): number;
  /** For a sign-in that the server has ended: whoever still waits for an answer gets none. */
  endSession(): void;
}

export interface FileEntry {
  name: string;
  isFile: boolean;
  toURL(): string;
}

export type ContentKind = 'js' | 'css' | 'html' | 'lang';

export interface FileService {
  qReadFile(kind: ContentKind, name: string): Promise<string>;
  qReadDirectory(path: string): Promise<FileEntry[]>;
  getApplicationRootPath(folder?: string): string;
}

export interface DeepLinkService {
  checkDeepLink(): void;
  /** Whether the app has led there since it was opened, by whatever address. False while such a link waits anew. */
  hasFollowed(link: string): boolean;
  getDeepLinkArray(): string[] | false;
  // biome-ignore lint/suspicious/noExplicitAny: a link brings what it likes
  getDeepLinkParams(): Record<string, any> | false;
  clearDeepLink(): void;
}

export interface LocalTime {
  time: string;
  hour: number;
  minute: number;
  period?: string;
}

export interface LocalTimezone {
  pattern: string;
  timezone: string;
  utc_offset: number;
  dst_offset: number;
}

interface DeviceFacade {
  window_scale: number;
  framework_id: string;
  qInit(config: object): Promise<true>;
  setActivityIndicator(text?: string | false, detail?: string | false): void;
  isConnected(): boolean;
  qCheckConnection(): Promise<true>;
  qGetLocalTime(): Promise<LocalTime | false>;
  qGetLocalTimezone(): Promise<LocalTimezone | false>;
  openWebPage(url: string, target?: string, features?: string): void;
  generateUUID(): string;
  setDeviceScale(scale: number): void;
  getDeviceScale(): number;
  getDeviceModel(): string | false;
  getDeviceVersion(): string | false;
  getDeviceOSAndVersion(): string | false;
  setFrameworkID(id: string): void;
  appResigningCallback(): void;
  appActivatingCallback(): void;
  appAttributionLoaded(): void;
  keyboardWillShow(height: number): void;
  keyboardDidHide(): void;
}

/** Everything that a component can ask of the framework: one object, family by family. */
export interface Framework
  extends DeviceFacade,
    NetworkService,
    ConfigService,
    LogService,
    EventService,
    ObjectService,
    ModuleService,
    ViewService,
    TemplateService,
    UtilityService,
    StorageService,
    SignInService,
    FileService,
    DeepLinkService {}
