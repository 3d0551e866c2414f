import type { Achievement, LastMatch, LastRewards, Payouts } from '../../../contract/royale';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { QorView } from '../../../plugins/qor_view';
import { html } from '../../../ui/markup';
import { picture } from '../../../ui/picture';
import { openWholePage } from '../../../ui/whole_page';
import { boardPage, paidOutRows, payoutRows } from './ranking';

/** What there is to read before a match: who won the last one, what ranks pay, and what can be achieved. */
export class BattleRoyaleTablesView extends QorView {
  showLeaderboard(answer: LastMatch): void {
    this.show('previous_leaderboard', 'leaderboard', boardPage(answer));
  }

  showPaidOutRewards(answer: LastRewards): void {
    const credit_picture = picture('coin');
    this.show(
      'previous_rewards',
      'paid_out_rewards',
      { rows: paidOutRows(answer), credit_picture },
      'rewards',
    );
  }

  showPayouts(payouts: Payouts): void {
    const variables = { rows: payoutRows(payouts), xp_picture: picture('xp_coin') };
    this.show('my_rewards', 'xp_payout_rewards', variables, 'rewards');
  }

  showAchievements(achievements: Achievement[]): void {
    this.show('achievements', 'achievements', { achievements });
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
