import { openScreen } from '../../../app/open_screen';
import { QorView } from '../../../plugins/qor_view';
import { isRecord } from '../../../plugins/record';
import { findView } from '../../../ui/registered';
import { reportUnreadable } from '../../../ui/unreadable';
import type { ResultRecord } from '../result/result';
import type { EntryAnswer } from './answer';

/** The one way into the mode. The server says whether it leads to the lobby or into a running match. */
export class BattleRoyale extends QorView {
  loadBattleRoyale(): Promise<boolean> {
    return openScreen('battle_royale_view');
  }

  show(answer: EntryAnswer): void {
    if (!isRecord(answer)) {
      reportUnreadable('battle_royale', answer);
      return;
    }
    const match = findView('battle_royale_game_view');
    const plays = answer.is_in_game === true && match.init(answer);
    if (plays) match.render();
    else {
      if (answer.is_in_game === true) {
        this.framework.err('BattleRoyale :: Failed to initialize game view, invalid data');
      }
      match.cleanup();
      findView('battle_royale_lobby_view').render(answer.lobby_data ?? {});
    }
    const { payout_result: result } = answer;
    if (result?.show_modal === true) this.renderGameOverModal(result, !plays);
  }

  renderGameOverModal(result: ResultRecord, closes: boolean): void {
    findView('battle_royale_game_over_view').render(result, closes);
  }
}
