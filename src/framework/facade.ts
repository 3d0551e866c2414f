/*
 * Builds the one object through which the app and the services reach each other. An empty object
 * is handed to each service constructor, chosen methods of the services are gathered in a table,
 * and the table is then copied into that same object, so the services end up holding the finished
 * facade. Methods taken with offer are bound to objects made here, while fromModule looks its
 * module up at each call and so doesn't need it during creation. Another call of createFramework
 * makes separate services, which share only what is kept outside them, such as browser storage.
 */
import { setActivityIndicator } from './activity_indicator';
import { AssetManager } from './asset_manager';
import { Auth } from './auth';
import { Callback } from './callback';
import { Config } from './config';
import { Connection } from './connection';
import { DeepLink } from './deeplink';
import { Device } from './device';
import { EventNotifier } from './event_notifier';
import { EventReactor } from './event_reactor';
import { FileSystem } from './file_system';
import { fromModule } from './from_module';
import { LocalStorage } from './local_storage';
import { Logger } from './logger';
import { ModuleLoader } from './module_loader';
import { Network } from './network';
import { NetworkHooks } from './network_hooks';
import { ObjectManager } from './object_manager';
import { PhoneEvents } from './phone_events';
import { PluginRegistry } from './plugin_registry';
import { PromiseManager } from './promise_manager';
import { RemoteUpdater } from './remote_updater';
import { startUp } from './start_up';
import { SystemTimer } from './system_timer';
import type { Framework } from './types';
import { Util } from './util';
import { WebPage } from './web_page';

/** Services reach each other through the facade, so none may use it before it is whole. */
export function createFramework(): Framework {
  // The cast hides that nothing is here yet: a constructor may keep this reference but would find
  // no operation to call.
  const framework = {} as Framework;
  // Network is given this same object, so a hook set through the facade lands where Network can
  // find it.
  const hooks = new NetworkHooks(framework);
  // One instance serves the facade, the assets and the updater. The facade offers just three of
  // its methods; those that write or delete content stay with the holders of this object.
  const files = new FileSystem(framework);
  const services = {
    config: new Config(framework),
    files,
    assets: new AssetManager(framework, files),
    updater: new RemoteUpdater(framework, files),
    modules: new ModuleLoader(framework),
  };
  const storage = new LocalStorage(framework);
  const auth = new Auth(framework);

  // biome-ignore format: a table of contents, one family a paragraph
  const operations: Framework = {
    window_scale: 1,
    framework_id: 'NOT SET',
    // Start-up gets the service objects themselves, because some of them, such as the updater,
    // have no method on the facade.
    qInit: (boot) => startUp(framework, services, boot),
    setActivityIndicator,
    newCallback: (spec) => new Callback(framework, spec),
    setUserIDFetchFunction() {},

    ...offer(new Connection(framework), 'isConnected', 'qCheckConnection'),
    ...offer(new WebPage(framework), 'openWebPage'),
    ...offer(new Device(framework),
      'setDeviceScale', 'getDeviceScale', 'setFrameworkID', 'getDeviceModel', 'getDeviceVersion',
      'getDeviceOSAndVersion', 'qGetLocalTime', 'qGetLocalTimezone', 'generateUUID'),
    ...offer(new PhoneEvents(framework),
      'appResigningCallback', 'appActivatingCallback', 'appAttributionLoaded', 'keyboardWillShow',
      'keyboardDidHide'),

    ...offer(new Network(framework, hooks),
      'ask', 'qAjaxRequest', 'ajaxRequestWithCallback', 'isNetworkUnlocked', 'inTurn',
      'giveUpRequests', 'qProcessRequestQueue', 'serverNow', 'getLastRequestID', 'setNetworkDebugStatus'),
    ...offer(hooks,
      'setLoadingFunction', 'setLoadedFunction', 'setDataObjectModificationFn', 'setURLModificationFn',
      'setResponseCallbackFn', 'setApplicationSleepStatusFn'),

    ...offer(services.config,
      'config', 'allConfig', 'setConfig', 'extendConfigValues', 'currentTarget', 'isNativeApp'),
    ...offer(new Logger(framework), 'log', 'warn', 'err', 'info', 'activeMonitor'),

    ...offer(new EventNotifier(framework), 'subscribe', 'unsubscribe', 'notify', 'fetchSubscibers'),
    ...offer(new EventReactor(framework), 'listenFor', 'stopListenFor', 'trigger'),

    ...offer(new ObjectManager(framework),
      'newObject', 'fetchObject', 'storeObject', 'deleteObject', 'resetObjects'),
    ...offer(services.modules,
      'plugin', 'qPlugin', 'isModuleLoaded', 'isModuleRegistered', 'fetchModule', 'fetchModuleByName',
      'deleteModules'),
    ...offer(new PluginRegistry(framework), 'registerPlugin', 'getPlugin', 'pluginExists'),

    ...fromModule(framework, 'QorViewManager',
      'newView', 'getPersistentView', 'fetchView', 'registerPersistentView', 'setViewAsActive',
      'setViewAsActiveWithFunction'),
    ...fromModule(framework, 'QorTemplateManager',
      'html', 'setBaseTemplateVariableObject', 'getBaseTemplateVariableObject'),

    ...offer(new Util(framework), 'generateID', 'parseNameSpaces'),
    ...offer(new SystemTimer(framework), 'startTimer', 'stopTimer', 'setTimerDebugStatus'),
    ...offer(new PromiseManager(framework), 'registerPromise', 'resolve', 'reject'),

    ...offer(storage,
      'getString', 'writeString', 'getObject', 'writeObject', 'getInteger', 'writeInteger', 'isFlagSet',
      'setFlag', 'deleteItem', 'getCounterValue', 'incrementCounter', 'watchLocalStorage',
      'fillLocalStorage', 'isInPrivateMode'),
    // Clearing takes two services, so it can't come from a single offer, and the list for storage
    // above leaves it out.
    clearLocalStorage() {
      storage.clearLocalStorage();
      auth.forgetSaved();
    },

    ...offer(auth,
      'qCheckAuthStatus', 'qAuthFB', 'qInitFB', 'qAuthGoogle', 'qAuthApple', 'qAuthAmazon', 'qAuthAnon',
      'qAuthSaved', 'qAuthPass', 'qLogout', 'qWriteKeyChainEntry', 'isAuthenticated', 'getNetwork',
      'getAccessToken', 'getAuthSecret', 'getSignedRequest', 'refreshSignedRequest', 'getSession',
      'endSession'),
    ...offer(files, 'qReadFile', 'qReadDirectory', 'getApplicationRootPath'),
    ...offer(new DeepLink(framework),
      'checkDeepLink', 'hasFollowed', 'getDeepLinkArray', 'getDeepLinkParams', 'clearDeepLink'),
  };
  // Filling the existing object matters: returning the table instead would leave the services with
  // the empty one.
  return Object.assign(framework, operations);
}

/** The named operations of a service, free of their object. */
function offer<Service extends object, Name extends keyof Service>(
  service: Service,
  ...names: Name[]
): Pick<Service, Name> {
  // Class methods sit on the prototype, so spreading an instance would miss them; they are picked
  // by name. Binding keeps their object when they are passed around, as in
  // links.map(framework.hasFollowed), where a bare method would lose its this.
  return Object.fromEntries(
    names.map((name) => [name, (service[name] as (...args: unknown[]) => unknown).bind(service)]),
  ) as Pick<Service, Name>;
}
