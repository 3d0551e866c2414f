/*
 * Looks up the configured plug-ins as globals, starts them one by one and keeps those that started
 * in a map by class name. Callers reach them through that map, either directly or by promise. A
 * module that isn't in it answers with false, or with a rejection of false, and that is not
 * reported. Faults inside a call are reported, and then turned into false or passed on, depending
 * on the way of calling.
 */
import type { Framework } from './types';

// biome-ignore lint/suspicious/noExplicitAny: modules are called by name
type PluginModule = Record<string, (...args: any[]) => any>;

/**
 * Leads from the keys of the configuration to the names of the globals. A key that isn't listed
 * here is skipped without a report.
 */
const CLASS_NAMES: Record<string, string> = {
  qor_attribution: 'QorAttribution',
  qor_facebook: 'QorFacebook',
  qor_firebase_analytics: 'QorFirebaseAnalytics',
  qor_firebase_messaging: 'QorFirebaseMessaging',
  qor_game: 'QorGame',
  qor_image_manager: 'QorImageManager',
  qor_keyboard: 'QorKeyboard',
  qor_language: 'QorLanguage',
  qor_media: 'QorMedia',
  qor_purchase: 'QorPurchase',
  qor_rating: 'QorRating',
  qor_share: 'QorShare',
  qor_social: 'QorSocial',
  qor_stats: 'QorStats',
  qor_template_manager: 'QorTemplateManager',
  qor_timer: 'QorTimer',
  qor_view_manager: 'QorViewManager',
};

/** Starts the plug-in modules of the configuration and passes calls to them by class name. */
export class ModuleLoader {
  /** By class name. */
  private modules = new Map<string, PluginModule>();

  constructor(private readonly framework: Framework) {}

  /** The list is taken from its end, one module after another: each may call those that started before it. */
  async qLoadOptionalModules(): Promise<true> {
    this.framework.log('ModuleLoader :: Loading optional modules');
    const keys = this.framework.config<string[]>('framework_modules') || [];
    try {
      // Awaited one at a time, since a module may need those before it. The first failure ends the
      // loop; modules that have started by then stay loaded.
      for (const key of keys.reverse()) await this.load(key);
    } catch (reason) {
      this.framework.err(`ModuleLoader :: Unable to load optional modules [${reason}]`);
      // Callers get this fixed word; the reason itself goes to the report.
      throw 'module_load_error';
    }
    return true;
  }

  // biome-ignore lint/suspicious/noExplicitAny: modules are called by name
  plugin(className: string, method: string, args: unknown[] = []): any {
    const module = this.modules.get(className);
    if (!module) return false;
    try {
      // A method that doesn't exist throws here too, so it is reported and gives false like a
      // fault of the module.
      return module[method]!(...args);
    } catch (error) {
      this.reportCall(className, method, args, error);
      return false;
    }
  }

  // biome-ignore lint/suspicious/noExplicitAny: modules are called by name
  async qPlugin(className: string, method: string, args: unknown[] = []): Promise<any> {
    const module = this.modules.get(className);
    // Tells a module that isn't loaded from a failed call, whose own error is rethrown below.
    if (!module) throw false;
    try {
      const answer = module[method]!(...args);
      // A plain value counts as a fault, so a synchronous method has to be called through plugin.
      if (typeof answer?.then !== 'function') throw new TypeError(`${method} returned no promise`);
      // The await keeps a later rejection inside this try; without it the rejection would go past
      // the report.
      return await answer;
    } catch (error) {
      this.reportCall(className, method, args, error);
      throw error;
    }
  }

  isModuleLoaded(className: string): boolean {
    return this.modules.has(className);
  }

  /**
   * True once the module has started, not as soon as its key is configured.
   */
  isModuleRegistered(key: string): boolean {
    return this.fetchModule(key) !== false;
  }

  fetchModule(key: string): object | false {
    return this.fetchModuleByName(CLASS_NAMES[key] ?? '');
  }

  // biome-ignore lint/suspicious/noExplicitAny: modules are called by name
  fetchModuleByName(className: string): any {
    return this.modules.get(className) ?? false;
  }

  deleteModules(): void {
    this.framework.log('ModuleLoader :: Deleting Modules');
    // The modules are dropped without being told; from here on calls to them find nothing.
    this.modules.clear();
  }

  private async load(key: string): Promise<void> {
    const className = CLASS_NAMES[key];
    if (!className) return;
    this.framework.log(`ModuleLoader :: Loading ${className}`);
    try {
      const module = this.framework.parseNameSpaces(className);
      // A class that can't be found makes this line throw, which is then handled like a failed
      // start. The result of qInit is awaited, that of init is not.
      if (module.qInit) await module.qInit(this.framework);
      else module.init(this.framework);
      // Entered after the start, so calls by name don't reach a module that is still starting.
      this.modules.set(className, module);
    } catch (reason) {
      this.framework.err(`ModuleLoader :: Unable to load ${className}`, reason);
      // Passed on so that the loop over the modules stops.
      throw reason;
    }
  }

  private reportCall(className: string, method: string, args: unknown[], error: unknown): void {
    this.framework.err(`ModuleLoader :: Error thrown when trying to call [${method}] on [${className}]`, {
      args,
      error,
    });
  }
}
