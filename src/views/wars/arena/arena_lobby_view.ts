import { openCard } from '../../../ui/cards';
import { BaseWarsLobbyView } from '../base/base_wars_lobby_view';

export class ArenaLobbyView extends BaseWarsLobbyView {
  /** First comes a mask. */
  override join(): void {
    openCard('arena_join', this.war);
  }
}
