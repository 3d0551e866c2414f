import { AppConfig } from './app/config/app_config';
import { GameConfig } from './app/config/game_config';
import * as DrovekMobile from './app/controller';
import { Router } from './app/router';
import { cardKinds, classes, modules, views } from './registry';

// Loading this script defines the game's names and does nothing else: it may run twice in one page.
Object.assign(globalThis, classes, modules, {
  AppConfig,
  GameConfig,
  DrovekMobile,
  Router,
  persistent_views: views,
  card_kinds: cardKinds,
});
