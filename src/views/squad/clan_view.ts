import { openScreen } from '../../app/open_screen';
import type { HiredSquad, Invites, Referrals, WholeSquad } from '../../contract/squad';
import type { EventName } from '../../events';
import { QorView } from '../../plugins/qor_view';
import { scrollPageUp } from '../../ui/page';
import { findView } from '../../ui/registered';

/** The squad's table of contents: the names that others open its pages by. Each page is a view with a folder beside it. */
export class ClanView extends QorView {
  override postInit(): void {
    this.framework.subscribe(this, 'app_user');
  }

  /** Whoever drops an ally sees who is left. */
  override handleEvent(event: EventName): void {
    if (event === 'ally_droppped') this.showCaptains();
  }

  showInvite(): void {
    openScreen('squad_view', { req_id: 'ClanView.showInvite', ignore_lock: true });
  }

  showFtueInvites(): void {
    openScreen('first_invites_view', { req_id: 'ClanView.showFtueInvite', ignore_lock: true });
  }

  showReferrals(): void {
    openScreen('referrals_view', { req_id: 'ClanView.showReferrals' });
  }

  showCaptains(): void {
    openScreen('captains_view', { req_id: 'ClanView.showCaptains' });
  }

  showHired(): void {
    openScreen('hired_squad_view', { req_id: 'ClanView.showHired' });
  }

  loadInvite(answer: Invites): void {
    findView('invite_view').render(answer);
  }

  /** Newcomers are on no tab yet. */
  loadFtueInvite(answer: Invites): void {
    findView('invite_view').render(answer, false);
  }

  loadHiredSquad(answer: HiredSquad): void {
    scrollPageUp();
    findView('hired_squad_view').render(answer);
  }

  loadSquad(answer: WholeSquad): void {
    findView('squad_view').render(answer);
  }

  loadReferrals(answer: Referrals): void {
    findView('referrals_view').render(answer);
  }
}
