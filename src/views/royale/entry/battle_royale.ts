import type { MatchResult, RoyaleEntry } from '../../../contract/royale';
import { QorView } from '../../../plugins/qor_view';
import { openCard } from '../../../ui/cards';
import { tellNews } from '../../../ui/news';
import { findView, standingView } from '../../../ui/registered';
import { askUntilAnswered } from '../asking';
import { hasPlace, keepPlace } from './place';

/** The one way into the mode. The server says whether it leads to the lobby or into a running match. */
export class BattleRoyale extends QorView {
  show(answer: RoyaleEntry): void {
    const { lobby_data: lobby = {}, payout_result: result } = answer;
    const match = findView('battle_royale_game_view');
    const plays = answer.is_in_game === true && match.init(answer);
    keepPlace(plays || lobby.joined_lobby === true);
    if (plays) match.render();
    else {
      if (answer.is_in_game === true) {
        this.framework.err('BattleRoyale :: Failed to initialize game view, invalid data');
      }
      match.cleanup();
      findView('battle_royale_lobby_view').render(lobby);
    }
    if (result?.show_modal === true) this.renderGameOverModal(result, !plays);
  }

  renderGameOverModal(result: MatchResult, closes: boolean): void {
    findView('battle_royale_game_over_view').render(result, closes);
  }

  /** After a start of the app. */
  async remind(): Promise<void> {
    if (await hasPlace()) this.findOut();
  }

  /** Whoever has paid hears of the match, wherever they are by now. */
  async findOut(): Promise<void> {
    const session = this.framework.getSession();
    const fights = () => {
      const match = standingView('battle_royale_game_view');
      return match && match.match !== undefined;
    };
    const answer = await askUntilAnswered(
      'load_battle_royale/',
      () => this.framework.getSession() === session && !fights(),
      { req_id: 'BattleRoyale.render' },
    );
    if (!answer) return;
    const lobby = findView('battle_royale_lobby_view');
    if (lobby.isOnScreen) {
      this.show(answer);
      return;
    }
    const { is_in_game, lobby_data = {}, payout_result: result } = answer;
    keepPlace(is_in_game === true || lobby_data.joined_lobby === true);
    if (is_in_game === true) tellNews(() => openCard('battle_royale_running'));
    else if (lobby_data.joined_lobby === true) lobby.takePlace(lobby_data);
    if (result?.show_modal === true) tellNews(() => this.renderGameOverModal(result, true));
  }
}
