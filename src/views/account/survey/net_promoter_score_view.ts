/*
 * Leads the player through a rating with a reason and, for a user marked as having no email, a
 * second step that asks for one. `unsent` ties the steps together: `confirmRating` raises it, an
 * answered request or `skip` lowers it, and `close` sends the survey while it stands. Closing the
 * email step therefore still sends the rating, with `email` left false.
 */
import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { phone } from '../../../phone';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { QUIETLY } from '../../../ui/action';
import { byId, hide, show, toggle, typed } from '../../../ui/dom';
import { htmlWith } from '../../../ui/markup';
import { BottomPanel, openPanel } from '../../../ui/panel';
import { thanksFor, toneOf } from './survey_texts';

const part = htmlWith('nps');

/** Asks how much the player enjoys the game, and why. Once confirmed, a rating is sent however the player leaves. */
export class NetPromoterScoreView extends BottomPanel {
  override events: Taps<NetPromoterScoreView> = {
    'input #nps_rating': 'rate',
    // Whoever taps the handle where it stands has chosen too.
    'click #nps_rating': 'rate',
    'focus #nps_reason_for_rating': 'makeRoom',
    'blur #nps_reason_for_rating': 'giveRoomBack',
    'click #nps_skip': 'skip',
    'click #nps_skip_email': 'close',
    'submit #nps_panel_contents': 'confirmRating',
    'submit #nps_email_contents': 'confirmEmail',
  };

  /**
   * False means not rated yet. 0 is a real rating, so compare with false instead of testing for
   * truth.
   */
  value: number | false = false;
  reason = '';
  email: string | false = false;
  /** Confirmed, and not yet with the server. */
  private unsent = false;

  override render(): void {
    // A new drawing starts from nothing. `reason` needs no reset, as `confirmRating` sets it
    // before anything is sent.
    this.value = false;
    this.email = false;
    this.unsent = false;
    // Eleven values, from 0 to 10.
    const values = Array.from({ length: 11 }, (_, value) => value);
    this.slideIn(part('nps_panel_template', { values }));
  }

  override close(): void {
    // The panel goes first and the request runs on behind it, so the player doesn't wait for the
    // server.
    super.close();
    if (this.unsent) this.submitSurvey();
  }

  rate(_event: Event, slider: HTMLElement): void {
    const value = Number((slider as HTMLInputElement).value);
    this.value = value;
    hide('rating_warning');
    byId('nps_survey')!.className = `survey-scale ${toneOf(value)}`;
    // Just one label matches: a value of 7 selects `survey_val_7` and clears the others.
    for (const label of this.el.querySelectorAll('.survey-values > span')) {
      label.classList.toggle('selected', label.id === `survey_val_${value}`);
    }
  }

  makeRoom(): void {
    hide('nps_survey');
  }

  giveRoomBack(): void {
    show('nps_survey');
  }

  confirmRating(): void {
    toggle('rating_warning', this.value === false);
    if (this.value === false) return;
    this.reason = typed('nps_reason_for_rating').trim();
    this.unsent = true;
    this.withdrawOffer();
    const user = this.framework.fetchObject('user');
    // Only an explicit false leads to the email step; with no user or an unknown field the survey
    // is sent at once.
    if (user && user.get('has_email') === false) {
      this.slideIn(part('nps_survey_email_submit_template'));
    } else this.submitSurvey();
  }

  confirmEmail(): void {
    this.email = typed('nps_email').trim();
    this.submitSurvey();
  }

  async skip(): Promise<void> {
    logAnalyticsEvent('nps_survey', { skipped: 1 });
    // Lowered before `close`, which would otherwise send the survey that is being skipped.
    this.unsent = false;
    this.close();
    this.withdrawOffer();
    await this.framework.ask('skip_nps_survey/', {
      req_id: 'NetPromoterScoreView.submitSurveySkip',
      may_be_empty: true,
      ...QUIETLY,
    });
  }

  private async submitSurvey(): Promise<void> {
    const { value: rating, reason, email } = this;
    logAnalyticsEvent('nps_survey', { submitted: 1, rating });
    const reply = await this.framework.ask('submit_nps_survey/', {
      req_id: 'NetPromoterScoreView.submitSurvey',
      data: { rating, reason, email, device_info: this.deviceInfo() },
    });
    // Without an answer `unsent` stays raised, so a later `close` tries again.
    if (reply.state !== 'answered') return;
    this.unsent = false;
    if (this.parent_view) this.thank(reply.answer.values?.rating);
  }

  private thank(rating: unknown): void {
    const { text, height } = thanksFor(rating);
    // Only the first `%s` is filled in; a text without one stays as it is.
    const message = QorLanguage.fetch(`nps.${text}`).replace(
      '%s',
      String(this.framework.config('support_url')),
    );
    openPanel('accept_panel', {}, { show: (panel) => panel.render(message, height) });
  }

  private deviceInfo(): string {
    const { device } = phone;
    return device
      ? [device.platform, device.version, device.model, this.framework.config('version')].join(' ')
      : '';
  }

  /** The header asks nobody twice. */
  private withdrawOffer(): void {
    const user = this.framework.fetchObject('user');
    if (user) user.set('render_nps', false);
  }
}
