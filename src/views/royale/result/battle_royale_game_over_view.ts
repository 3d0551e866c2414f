import { shouldDisableAnimations } from '../../../app/controller/format';
import { openScreen } from '../../../app/open_screen';
import type { MatchResult } from '../../../contract/royale';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { countUp } from '../../../ui/count_up';
import { closeLayer, openLayer } from '../../../ui/layers';
import { html } from '../../../ui/markup';
import { standingView } from '../../../ui/registered';
import { resultPage } from './result';

/** How a match ended for the player, over the match that goes on, or over the lobby. */
export class BattleRoyaleGameOverView extends QorView {
  override events: Taps<BattleRoyaleGameOverView> = {
    'click .br-gameover-lb-button': 'leaveForLeaderboard',
    'click .br-gameover-lc-button': 'leaveForCases',
    'click .br-gameover-next-button': 'leaveForNext',
    'click .br-gameover-watch-button': 'closeModal',
    'click .br-gameover-close-button': 'closeModal',
  };

  /** What it shows, until it is closed. */
  result?: MatchResult;

  /** What it shows, and whether it lies over the lobby: then there is nothing left but to close it. */
  override render(result: MatchResult, closes: boolean): void {
    this.closeModal();
    this.result = result;
    const tips = Object.values(QorLanguage.getDictionary('battle_royale_pro_tips'));
    const pro_tip = tips[Math.floor(Math.random() * tips.length)];
    const page = resultPage(result, closes);
    const variables = QorLanguage.extend('battle_royale_game_over', { ...page, pro_tip });
    const modal = openLayer(html('battle_royale_gameover_template', variables), {
      context: 'battle_royale_game_over_view',
      // Behind a match that has nobody left to watch lies the lobby.
      close: () => (page.to_board ? this.leaveForNext() : this.closeModal()),
      over: () => {
        this.result = undefined;
      },
    });
    this.setElement(modal);
    if (!shouldDisableAnimations()) countUp(this.el.querySelectorAll('.br-figure, dd'));
  }

  closeModal(): void {
    closeLayer('br_gameover');
  }

  leaveForLeaderboard(): void {
    this.leave(() => openScreen('battle_royale_lobby_leaderboard', { ignore_lock: true }));
  }

  leaveForCases(): void {
    this.leave(() => openScreen('shop_loot_chest_view', { ignore_lock: true }));
  }

  leaveForNext(): void {
    this.leave();
  }

  private leave(next?: () => unknown): void {
    this.closeModal();
    const match = standingView('battle_royale_game_view');
    if (match) match.leaveGame(undefined, next);
  }
}
