import { findView, standingView } from '../../../ui/registered';

const home = () => findView('home_view');
const menu = () => findView('menu_view');
const goals = () => findView('goals_view');
const header = () => standingView('header') || undefined;

/** How a player gets into a feature that has just opened. */
export const entrances: Record<string, (() => unknown) | undefined> = {
  faction: () => home().showFaction(),
  inventory: () => home().showInventory(),
  boss: () => home().showBosses(),
  mob: () => home().showSquad(),
  challenges: () => home().showMinigames(),
  rivals: () => home().showRival(),
  hitlist: () => home().showHitlist(),
  gifts: () => home().showGift(),
  boosts: () => home().showBoosts(),
  battle_royale: () => home().showBattleRoyale(),
  battle_arena: () => home().showBattleArena(),
  lottery: () => home().showLottery(),
  chat: () => menu().menuChat(),
  messages: () => menu().menuMessages(),
  bank: () => menu().menuBank(),
  quests: () => goals().showDaiyQuests(),
  gamer_points: () => goals().showGPModal(),
  alert: () => header()?.gameAlerts(),
};
