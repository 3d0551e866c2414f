import type { Feature } from '../../../contract/player';
import { findView, standingView } from '../../../ui/registered';

const home = () => findView('home_view');
const menu = () => findView('menu_view');
const goals = () => findView('goals_view');
const header = () => standingView('header') || undefined;

/** The picture of each feature, and how a player gets into it once it has opened. `generic` stands for any other. */
export const features: Record<Feature | 'generic', { icon: string; enter?(): unknown }> = {
  generic: { icon: 'icon-padlock' },
  faction: { icon: 'icon-flying-flag', enter: () => home().showFaction() },
  inventory: { icon: 'icon-backpack', enter: () => home().showInventory() },
  boss: { icon: 'icon-daemon-skull', enter: () => home().showBosses() },
  mob: { icon: 'icon-dark-squad', enter: () => home().showSquad() },
  challenges: { icon: 'icon-calendar', enter: () => home().showMinigames() },
  rivals: { icon: 'icon-sword-clash', enter: () => home().showRival() },
  hitlist: { icon: 'icon-wanted-reward', enter: () => home().showHitlist() },
  gifts: { icon: 'icon-present', enter: () => home().showGift() },
  boosts: { icon: 'icon-battery-pack', enter: () => home().showBoosts() },
  battle_royale: { icon: 'icon-parachute', enter: () => home().showBattleRoyale() },
  battle_arena: { icon: 'icon-podium-winner', enter: () => home().showBattleArena() },
  lottery: { icon: 'icon-ticket', enter: () => home().showLottery() },
  chat: { icon: 'icon-talk', enter: () => menu().menuChat() },
  messages: { icon: 'icon-envelope', enter: () => menu().menuMessages() },
  bank: { icon: 'icon-strongbox', enter: () => menu().menuBank() },
  quests: { icon: 'icon-checklist', enter: () => goals().showDaiyQuests() },
  gamer_points: { icon: 'icon-star-medal', enter: () => goals().showGPModal() },
  alert: { icon: 'icon-ringing-bell', enter: () => header()?.gameAlerts() },
  news: { icon: 'icon-newspaper' },
  shop: { icon: 'icon-wooden-crate' },
};
