import type { AppConfig as AppConfigRecord } from './app/config/app_config';
import type { GameConfig as GameConfigRecord } from './app/config/game_config';
import type * as Controller from './app/controller';
import type { Router as AppRouter } from './app/router';
import type { Framework } from './framework/types';
import type { FrameworkInit as Loader } from './page/framework_init';
import type { CardKind } from './ui/card_kind';
import type { CardLayerName } from './ui/cards';

/** The page's public names: scripts that are loaded apart, the phone's shell and tests meet here. */
declare global {
  /** The framework script's module; the loader starts it. */
  var framework: Framework | undefined;
  /** The framework once it has booted. */
  var _framework: Framework | null;
  var FrameworkInit: typeof Loader;
  var AppConfig: typeof AppConfigRecord;
  var GameConfig: typeof GameConfigRecord;
  var DrovekMobile: typeof Controller;
  var Router: typeof AppRouter;
  /** Persistent view keys and the names of their classes. */
  var persistent_views: Record<string, string>;
  /** The kinds of cards that each layer can show. */
  var card_kinds: Record<CardLayerName, Record<string, CardKind>>;
  var window_scale: number;
  var isAppBackgrounded: boolean;
  var hasBootedAppHome: boolean;
  function handleOpenURL(url: string, data?: object): void;
  function ajax(request: { page?: string }): false;
  /** The error-reporting service, where the deployment loads one. */
  var errorReporter: ErrorReporter | undefined;
  /** What the service's script reads as it starts. */
  var _rollbarConfig: object;
  /** The social network's web SDK, which the `web` target loads. */
  var FB: FacebookSdk | undefined;
}

export interface FacebookSdk {
  init(options: { appId: string; xfbml: boolean; version: string }): void;
  getLoginStatus(done: (answer: FacebookLogin) => void): void;
  login(done: (answer: FacebookLogin) => void, options: { scope: string }): void;
  logout(done?: () => void): void;
  ui(options: object, done: (answer: unknown) => void): void;
}

export interface FacebookLogin {
  authResponse?: Record<string, unknown> | null;
}

export interface ErrorReporter {
  error(message: string, detail?: object, done?: (failure?: unknown) => void): void;
  warning(message: string, detail?: object): void;
  info(message: string, detail?: object): void;
  configure?(options: {
    checkIgnore: (uncaught: boolean, args: unknown[], payload: unknown) => boolean;
  }): void;
}
