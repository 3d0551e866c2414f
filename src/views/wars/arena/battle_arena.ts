import type { ArenaProfile } from '../../../contract/wars';
import { openCard } from '../../../ui/cards';
import { html } from '../../../ui/markup';
import { trueLike } from '../../../ui/outcome';
import { openPanel } from '../../../ui/panel';
import { toggleSection } from '../../../ui/section';
import { BaseWars } from '../base/base_wars';
import type { Board } from '../base/base_wars_feed_view';
import { withTexts } from '../base/region';
import { ArenaLobbyView } from './arena_lobby_view';
import { arena } from './mode';

export class BattleArena extends BaseWars {
  readonly mode = arena;
  override readonly lobby = new ArenaLobbyView(this);

  /** The server has one board: that of the arena that runs, or else of the last one. */
  override openBoard(kind: Board): void {
    super.openBoard(kind === 'last_leaderboard' && trueLike(this.header.is_active) ? 'leaderboard' : kind);
  }

  chooseStance(): void {
    openPanel('arena_stance_panel_view');
  }

  /** Strong attacks are for those who are nearly done for. */
  override aboutStamina() {
    return {
      more: html('battle_arena_more_info_template', withTexts('battle_arena', {})),
      taps: {
        'click .toggle-div': (_event: Event, heading: HTMLElement) => toggleSection(heading),
        'click .battle_arena_post': () => this.showForumPost(),
      },
    };
  }

  private showForumPost(): void {
    const post = this.framework.config<string>('battle_arena.forum_post');
    if (post) this.framework.openWebPage(post);
  }

  protected override showProfile(profile: ArenaProfile): void {
    openCard('arena_profile', { war: this, profile });
  }
}
