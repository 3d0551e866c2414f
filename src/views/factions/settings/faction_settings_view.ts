import { squarePicture } from '../../../app/chat/sign_on';
import { logAnalyticsEvent } from '../../../app/controller/analytics';
import type { AnswerTo } from '../../../contract';
import type { JoinRequest } from '../../../contract/factions';
import { listOf } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { act } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { byId } from '../../../ui/dom';
import { closeOnBack } from '../../../ui/layers';
import { draw, html, htmlWith, plainText } from '../../../ui/markup';
import { notDenied, wordsFor } from '../../../ui/outcome';
import { openPanel } from '../../../ui/panel';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { askFor } from '../answers';
import type { Faction } from '../faction';
import { FactionPageView, factionTaps } from '../faction_page_view';

type Settings = Exclude<AnswerTo<'load_faction_requests'>, { txn: false }>;

const part = htmlWith('faction');

/** What a member can do about their own faction, and who asks to join it. */
export class FactionSettingsView extends FactionPageView {
  override events: Taps<FactionSettingsView> = {
    ...factionTaps,
    'click .bb_faction_request_link': 'renderRequests',
    'click .bb_faction_request_accept': 'acceptRequest',
    'click .bb_faction_request_deny': 'denyRequest',
    'click .bb_faction_edit_link': 'editFaction',
    'click .bb_faction_leave_link': 'leaveFaction',
  };

  private requests: JoinRequest[] = [];

  async load(faction: Faction): Promise<void> {
    const answer = await askFor(path('load_faction_requests', faction.id), {
      req_id: 'FactionView.showSettings',
    });
    if (answer) this.render(faction, answer);
  }

  override render(faction: Faction, answer: Settings): void {
    this.requests = listOf(answer.data?.requests);
    const count = this.requests.length;
    const page = html('faction_settings_template', {
      head: html('faction_head_template', faction),
      buttons: part('faction_request_buttons_template', {
        count,
        active: count > 0,
        is_admin: answer.is_admin !== undefined,
      }),
    });
    this.showInFaction(faction, QorLanguage.fetch('faction.settings'), 'faction_settings', page);
  }

  renderRequests(): void {
    if (this.requests.length === 0) return;
    const onFacebook = this.framework.getNetwork() === 'fb';
    const requests = this.requests.map((request) => ({
      ...request,
      picture: onFacebook && squarePicture(request.member_id),
    }));
    const list = part('faction_requests_display_template', { requests });
    draw('factions_request_content_container', list);
    closeOnBack(byId('join_requests'), () => this.load(this.faction));
  }

  acceptRequest(_event: Event, button: HTMLElement): Promise<void> {
    return this.answerRequest(button, true);
  }

  denyRequest(_event: Event, button: HTMLElement): Promise<void> {
    return this.answerRequest(button, false);
  }

  editFaction(): void {
    findView('faction_create_view').preRenderEdit(this.faction.id);
  }

  leaveFaction(): void {
    logAnalyticsEvent('faction', { action: 'leave' });
    openPanel('faction_confirm_panel_view');
  }

  /** Once it has its answer a request stays to be read, but can't be answered again. */
  private async answerRequest(button: HTMLElement, accepted: boolean): Promise<void> {
    const name = accepted ? 'accept_request' : 'deny_request';
    logAnalyticsEvent('faction', { action: name });
    const { id = '', type = '', connection = '' } = button.dataset;
    const request = path('do_faction_request', id, type, Number(accepted), connection);
    const answered = await act(button, request, {
      success: ['faction_response.txn', notDenied],
      req_id: `FactionView.${accepted ? 'acceptRequest' : 'denyRequest'}`,
    });
    if (!answered) return;
    // Without a response, it was done.
    const refused = answered.record && !answered.success;
    const words = plainText(answered.message) || (refused && wordsFor(false));
    if (words) openCard('modal', words);
    if (!refused) button.parentElement?.replaceChildren();
  }
}
