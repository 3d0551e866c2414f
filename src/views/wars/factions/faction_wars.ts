import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { act } from '../../../ui/action';
import { plainText } from '../../../ui/markup';
import { trueLike } from '../../../ui/outcome';
import { openPanel } from '../../../ui/panel';
import { standingView } from '../../../ui/registered';
import type { AttackResponse } from '../base/answers';
import { BaseWars } from '../base/base_wars';
import { secondsTo } from '../base/base_wars_header';
import { request } from '../base/request';
import { FactionFight } from './fight/faction_fight';
import { FactionLobby } from './lobby/faction_lobby';
import { factionWars } from './mode';

/** The war of the player's faction against all others. */
export class FactionWars extends BaseWars {
  readonly mode = factionWars;
  override readonly lobby = new FactionLobby(this);
  override readonly response = new FactionFight(this);

  override handleEvent(event: string, data: unknown): void {
    super.handleEvent(event, data);
    if (event === 'tokens_purchased' && this.isOpen()) this.say(plainText(data), true);
  }

  buyTokens(): void {
    const { tokens = 0, tokens_max = 0, due } = this.header;
    const cards = standingView('inline_card');
    if (this.standing !== 'active_participant') this.openLock();
    else if (cards) cards.buyTokens(tokens, tokens_max, secondsTo(due.token, Date.now()) ?? false);
  }

  /** What members lack is bought for them like the player's own. */
  giveTokens(member: string, tokens: string): void {
    const cards = standingView('inline_card');
    if (cards) cards.buyTokens(tokens, this.header.tokens_max ?? 0, false, member);
  }

  openHeal(): void {
    if (this.standing !== 'active_participant') this.openLock();
    else openPanel('faction_wars_health_panel_view', {}, { show: (panel) => panel.render(this) });
  }

  /** Gives the faction some of its health back. False when that was refused, undefined when the answer was lost. */
  async heal(control: Element): Promise<AttackResponse | false | undefined> {
    const done = await act(control, request('do_heal_faction_war'), {
      success: ['response.txn', trueLike],
      req_id: 'FactionWarsBattleResponse.heal',
    });
    if (!done) return undefined;
    logAnalyticsEvent('war', { action: 'heal' });
    const response: AttackResponse = done.record ?? {};
    if (response.header) this.follow(response.header);
    if (done.success) return response;
    this.answerRefusal(response, plainText(done.message) || this.text('unable_to_heal'));
    return false;
  }
}
