import { battle_royale_leave_game } from './cards/battle_royale_leave_game';
import { battle_royale_running } from './cards/battle_royale_running';
import { BattleRoyale } from './entry/battle_royale';
import { BattleRoyaleEventInfoView } from './event_info/battle_royale_event_info_view';
import { BattleRoyaleLobbyView } from './lobby/battle_royale_lobby_view';
import { BattleRoyaleGameView } from './match/battle_royale_game_view';
import { BattleRoyaleGameOverView } from './result/battle_royale_game_over_view';
import { BattleRoyaleTablesView } from './tables/battle_royale_tables_view';

export const royaleClasses = {
  BattleRoyale,
  BattleRoyaleEventInfoView,
  BattleRoyaleGameOverView,
  BattleRoyaleGameView,
  BattleRoyaleLobbyView,
  BattleRoyaleTablesView,
};

export const royaleViews = {
  battle_royale: 'BattleRoyale',
  battle_royale_event_info_view: 'BattleRoyaleEventInfoView',
  battle_royale_game_over_view: 'BattleRoyaleGameOverView',
  battle_royale_game_view: 'BattleRoyaleGameView',
  battle_royale_lobby_view: 'BattleRoyaleLobbyView',
  battle_royale_tables_view: 'BattleRoyaleTablesView',
} as const;

export const royaleCards = { battle_royale_leave_game, battle_royale_running };
