import { ChatEngine } from './chat/engine';
import { FactionRouter } from './faction_router';
import { BadgeManager } from './models/badge_manager';
import { ContextModel } from './models/context_model';
import { BattleModel, InventoryModel, LandModel, ProfileModel, QuestModel } from './models/item_models';
import { SettingsModel } from './models/settings_model';
import { StatsModel } from './models/stats_model';
import { User } from './models/user';

export const appClasses = {
  BadgeManager,
  BattleModel,
  ChatEngine,
  ContextModel,
  FactionRouter,
  InventoryModel,
  LandModel,
  ProfileModel,
  QuestModel,
  SettingsModel,
  StatsModel,
  User,
};

export const appObjects = {
  badges: 'BadgeManager',
  chat_engine: 'ChatEngine',
  context: 'ContextModel',
  settings: 'SettingsModel',
  stats: 'StatsModel',
  user: 'User',
} as const;
