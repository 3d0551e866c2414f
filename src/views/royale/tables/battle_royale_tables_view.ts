import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { QorView } from '../../../plugins/qor_view';
import { html } from '../../../ui/markup';
import { picture } from '../../../ui/picture';
import { standingView } from '../../../ui/registered';
import { openWholePage } from '../../../ui/whole_page';
import { chosenPayouts, sortedAchievements } from '../lobby/lobby';
import { type BoardAnswer, boardPage, paidOutRows, payoutRows, type RewardsAnswer } from './ranking';

/** What there is to read before a match: who won the last one, what ranks pay, and what can be achieved. */
export class BattleRoyaleTablesView extends QorView {
  showLeaderboard(answer: BoardAnswer): void {
    this.show('previous_leaderboard', 'leaderboard', boardPage(answer));
  }

  showPaidOutRewards(answer: RewardsAnswer): void {
    const credit_picture = picture('coin');
    this.show(
      'previous_rewards',
      'paid_out_rewards',
      { rows: paidOutRows(answer), credit_picture },
      'rewards',
    );
  }

  showPayouts(): void {
    const { stakes } = standingView('battle_royale_lobby_view') || {};
    const rows = stakes ? payoutRows(chosenPayouts(stakes)) : [];
    this.show('my_rewards', 'xp_payout_rewards', { rows, xp_picture: picture('xp_coin') }, 'rewards');
  }

  showAchievements(): void {
    const { lobby = {} } = standingView('battle_royale_lobby_view') || {};
    this.show('achievements', 'achievements', { achievements: sortedAchievements(lobby) });
  }

  private show(title: TextOf<'header'>, name: string, variables: object, context = name): void {
    const contents = html(
      `battle_royale_lobby_${name}_template`,
      QorLanguage.extend('battle_royale', variables),
    );
    openWholePage(this, {
      id: 'battle_royale_tables',
      title: QorLanguage.fetch(`header.${title}`),
      contents,
      context: `battle_royale_lobby_${context}`,
    });
  }
}
