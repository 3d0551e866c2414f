import type { AnyRecord } from '../../../plugins/record';
import { openCard } from '../../../ui/cards';
import { openPanel } from '../../../ui/panel';
import { BaseWars } from '../base/base_wars';
import { ArenaLobbyView } from './arena_lobby_view';
import { arena } from './mode';

export class BattleArena extends BaseWars {
  readonly mode = arena;
  override readonly lobby = new ArenaLobbyView(this);

  chooseStance(): void {
    openPanel('arena_stance_panel_view', { war: this });
  }

  protected override showProfile(profile: AnyRecord): void {
    openCard('arena_profile', { war: this, profile });
  }
}
