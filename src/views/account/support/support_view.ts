/*
 * Draws the frequent questions, a contact form and, where the answer enables it, a ticket form. A
 * contact message goes one of two ways: `sendsFromServer` chooses between a request to the game's
 * server and a link for the mail app, and the same choice picks the prompt when the page is drawn.
 * Tickets have a path of their own, with a check of the required fields and then a request whose
 * success replaces the form's content.
 */
import { playerField } from '../../../app/loaded_player';
import { openScreen } from '../../../app/open_screen';
import type { Support } from '../../../contract/account';
import { phone } from '../../../phone';
import { QorLanguage } from '../../../plugins/qor_language';
import type { Taps } from '../../../plugins/qor_view';
import { showCard } from '../../../ui/cards';
import { byId, formFields, setText, toggle } from '../../../ui/dom';
import { draw, html, type Markup } from '../../../ui/markup';
import { exactlyTrue, readOutcome, serverError, trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { markTab } from '../../../ui/tabs';
import { toast } from '../../../ui/toast';
import { contactSubject, mailAddress, missingFields, REQUIRED, type Ticket } from './contact';
import { articleList, HelpDeskView } from './help_desk_view';

/**
 * The names serve three ends: the order of the tabs, the keys of their texts, such as
 * `support.general`, and the keys under which the answer marks the selected one.
 */
const CATEGORIES = ['general', 'purchasing', 'gameplay'] as const;

/** Frequent questions, and the way to the support team. */
export class SupportView extends HelpDeskView {
  override events: Taps<SupportView> = {
    'click .support-close': 'leave',
    'click .faq-category-button': 'loadCategory',
    'click .bb-forum-link': 'openForum',
    'click #bb_user_id_copy': 'copyPlayerId',
    'input #support_contact': 'weighMessage',
    'submit #support_contact': 'clickSupport',
    'submit #article_contact_body': 'submitSupportTicket',
  };

  protected readonly context = 'support_view';

  override render(answer: Support): void {
    const { helpshift_enabled, category, articles } = answer;
    // Besides the form, this picks the prompt: `external_view.support_prompt_server` on iOS, the
    // one ending in `native` elsewhere.
    const from_server = this.sendsFromServer();
    const page = {
      helpshift_enabled,
      tabs: CATEGORIES.map((name) => ({
        category: name,
        name: QorLanguage.fetch(`support.${name}`),
        selected: trueLike(category?.[name]),
      })),
      articles: articleList(articles),
      ticket_form: helpshift_enabled && this.ticketForm(answer),
      from_server,
      prompt: QorLanguage.fetch(`external_view.support_prompt_${from_server ? 'server' : 'native'}`),
      user_id: playerField('user_id'),
      can_copy: this.framework.currentTarget() !== 'web',
    };
    this.turnPage(
      QorLanguage.fetch('header.faq_support'),
      html('support_faq_template', QorLanguage.extend(['header', 'external_view', 'support'], page)),
    );
  }

  /** Other screens lead an unhappy player straight to the team. */
  async showContact(): Promise<void> {
    // Within this method `path` is a plain string and hides the imported helper of that name.
    const path = 'load_kayako_faq/general/true';
    // The contact part can be unfolded only after the screen has opened, so a failed opening ends
    // here.
    if (!(await openScreen('support_view', { path, req_id: 'SupportView.showContact' }))) return;
    byId('article_contact')?.setAttribute('open', '');
    this.el.querySelector('.support-form')?.scrollIntoView();
  }

  /** Only the articles change: whoever looks for an answer may have begun a ticket. */
  async loadCategory(_event: Event, tab: HTMLElement): Promise<void> {
    const request = path('load_kayako_faq', tab.dataset.category ?? '');
    const answer = await this.ask(request, 'SupportView.toggleCategory');
    if (!answer) return;
    draw('support_articles', articleList(answer.articles));
    // Marked after the answer has come, so the selected tab stays the one whose articles are
    // shown.
    markTab(tab);
  }

  openForum(): false {
    this.framework.openWebPage(String(this.framework.config('forum_url')));
    return false;
  }

  async copyPlayerId(): Promise<void> {
    await phone.clipboard?.copy(byId('player_id')?.textContent ?? '');
    showCard('user_id_copy');
  }

  /** There is nothing to send yet while a field is empty. */
  weighMessage(): void {
    const fields = document.querySelectorAll<HTMLInputElement>('#support_contact .input');
    // Spaces alone count as empty, as they do in `missingFields`.
    const empty = [...fields].some(({ value }) => !value.trim());
    byId('support_link')?.toggleAttribute('disabled', empty);
  }

  /** iOS has the game's server send the mail; elsewhere the phone's own mail app opens with it. */
  async clickSupport(): Promise<void> {
    const message = byId('support_message') as HTMLTextAreaElement;
    const support = String(this.framework.config('support_email'));
    const subject = this.subject();
    if (!this.sendsFromServer()) {
      // Nothing tells the game whether the mail app really sent the message, so the typed text is
      // left in place.
      this.framework.openWebPage(mailAddress(support, subject, message.value));
      return;
    }
    const from = byId('server_to_email') as HTMLInputElement;
    const reply = await this.framework.ask('send_support_email/', {
      req_id: 'SupportView.clickSupport',
      once: true,
      data: { body: message.value, subject, from_email: from.value, to_email: support },
    });
    if (reply.state !== 'answered') return;
    const sent = readOutcome(reply.answer, 'txn_result', trueLike);
    toast.outcome(sent);
    // A refused mail keeps its message and address for another try.
    if (!sent.success) return;
    message.value = '';
    from.value = '';
    // Emptying fields from code fires no input event, so the button has to be weighed by hand to
    // be disabled again.
    this.weighMessage();
  }

  async submitSupportTicket(_event: Event, form: HTMLElement): Promise<void> {
    const ticket = formFields<Ticket>(form);
    const missing = missingFields(ticket);
    // Every required field is set anew, which also clears the marks of those mended since the last
    // try.
    for (const field of REQUIRED) toggle(`hs_${field}_required`, missing.includes(field));
    // With name and message both empty, the cursor goes to name, the earlier one in `REQUIRED`.
    if (missing[0]) {
      form.querySelector<HTMLElement>(`[name=${missing[0]}]`)?.focus();
      return;
    }
    const reply = await this.framework.ask('do_submit_hs_ticket/', {
      req_id: 'SupportView.submitSupportTicket',
      once: true,
      data: { ...ticket },
    });
    if (reply.state !== 'answered') return;
    // This answer is read by `exactlyTrue` from `txn`, the mail's by `trueLike` from `txn_result`;
    // the two checks can't be swapped.
    if (readOutcome(reply.answer, 'txn', exactlyTrue).success) {
      // The fields go with the old content, so the same ticket isn't left there to be sent again.
      draw(form, html('helpshift_submit_success_template', QorLanguage.extend('header')));
      return;
    }
    // On failure the ticket stays in its form, and the error is told both there and in a toast.
    setText('hs_server_submit_error', serverError());
    toast.failure(QorLanguage.fetch('support.server_error'));
  }

  private sendsFromServer(): boolean {
    return this.framework.currentTarget() === 'ios';
  }

  private ticketForm({ email, first_name, helpshift_categories }: Support): Markup {
    // The answer's categories come before the configured ones. Only null or undefined falls back:
    // an empty object from the server means an empty choice.
    const known =
      helpshift_categories ?? this.framework.config<Record<string, string>>('helpshift_categories');
    // An entry `{ Bugs: 'bug' }` becomes `{ label: 'Bugs', value: 'bug' }`. With neither source
    // set, the list is empty.
    const categories = Object.entries(known || {}).map(([label, value]) => ({ label, value }));
    const ticket = { email, first_name, categories };
    return html('helpshift_support_form_template', QorLanguage.extend(['header', 'support'], ticket));
  }

  private subject(): string {
    // Where the device is missing, the platform comes from the current target, so a browser's
    // subject starts with `Bug_pweb`. A player field not yet known becomes an empty id or level 0.
    return contactSubject({
      platform: phone.device?.platform ?? this.framework.currentTarget(),
      device: phone.device,
      facebook: this.framework.getNetwork() === 'fb',
      version: String(this.framework.config('version')),
      user_id: playerField('user_id') || '',
      lvl: playerField('lvl') || 0,
    });
  }
}
