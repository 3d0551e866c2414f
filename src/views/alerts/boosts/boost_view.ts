import { AllyPicks } from '../../../app/allies/ally_picks';
import { type BoostKind, boostKind, boostType, sendBoosts, useBoost } from '../../../app/allies/boosts';
import { openScreen } from '../../../app/open_screen';
import type { Ally } from '../../../contract/squad';
import type { Flag } from '../../../contract/values';
import { listOf } from '../../../plugins/given';
import { QorLanguage, type TextOf } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { act } from '../../../ui/action';
import { clocks } from '../../../ui/clocks';
import { byId } from '../../../ui/dom';
import { removeInfoModal, showInfoModal } from '../../../ui/info_modal';
import { closeOnBack } from '../../../ui/layers';
import { draw, html, htmlWith, type Markup } from '../../../ui/markup';
import { exactlyTrue, trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { toast } from '../../../ui/toast';
import { boostLists } from './boost_lists';

const part = htmlWith('boosts');

const text = (key: TextOf<'boosts'>): string => QorLanguage.fetch(`boosts.${key}`);

/** Small favours among those who fight side by side: asked for, sent and used over whatever screen is open. */
export class BoostView extends QorView {
  override events: Taps<BoostView> = {
    'click .modal_close_button': 'closeView',
    'click .boost-tab': 'openTab',
    'click .boost-choose': 'renderBoostSendView',
    'click .boost-ask': 'sendBoostRequest',
    'click #boost_offer': 'sendAttack',
    'click #boost_pending': 'viewPending',
    'click .ally-pick': 'toggleAlly',
    'click #boost_select_all': 'toggleAll',
    'click #boost_send': 'qSendBoostsToUsers',
    'click .boost-use': 'useBoost',
    'click #boost_grow_squad': 'growSquad',
  };

  private context: 'send' | 'use' = 'send';
  private boost_type = 0;
  private readonly picks = new AllyPicks({
    list: 'boost_allies',
    all: 'boost_select_all',
    send: 'boost_send',
    count: 'boost_count',
  });

  override async render(tab?: string): Promise<void> {
    if (tab === 'use' || tab === 'send') this.context = tab;
    if (this.context === 'use') await this.getBoostData();
    else this.renderSendContent();
  }

  closeView(): false {
    removeInfoModal();
    return false;
  }

  openTab(_event: Event, { dataset }: HTMLElement): Promise<void> {
    return this.render(dataset.tab);
  }

  /** Whom the boost shall go to. */
  async renderBoostSendView(_event: Event, { dataset }: HTMLElement): Promise<void> {
    const kind = dataset.kind as BoostKind;
    const type = boostType(kind);
    const reply = await this.framework.ask(path('get_top_allies', type), {
      req_id: 'BoostView.renderBoostSendView',
      waits: true,
    });
    if (reply.state !== 'answered') return;
    this.boost_type = type;
    const page = QorLanguage.extend(['invite', 'boosts'], {
      energy: kind === 'energy',
      title: text(`${kind}_boosts`),
    });
    this.show(html('boost_send_wrapper_template', page));
    closeOnBack(byId('boost_allies'), () => this.render('send'));
    const { top_alliance } = reply.answer;
    const allies = listOf(top_alliance).filter((ally): ally is Ally => Boolean(ally.u_id));
    // Once all have got one, nobody is left for it: that isn't the same as having nobody.
    const nobody = Array.isArray(top_alliance) && allies.length === 0;
    const empty = nobody ? 'boost_no_allies_template' : 'boost_no_targets_found_template';
    this.picks.draw(allies, html(empty, page));
  }

  toggleAlly(_event: Event, row: HTMLElement): void {
    this.picks.toggle(row);
  }

  toggleAll(): void {
    this.picks.toggleAll();
  }

  async qSendBoostsToUsers(_event: Event, button: HTMLElement): Promise<void> {
    const ids = [...this.picks.ids];
    const sent = await sendBoosts(button, {
      type: this.boost_type,
      to: ids,
      req_id: 'BoostView.qSendBoostsToUsers',
      suppress_load_fn: true,
    });
    if (!sent) return;
    if (sent.success) {
      toast.success(text('sent'));
      this.picks.sent(ids);
    } else toast.outcome(sent, text('unable_to_send'));
  }

  async sendBoostRequest(_event: Event, button: HTMLElement): Promise<void> {
    const asked = await act(button, path('request_boost', boostType(button.dataset.kind as BoostKind)), {
      success: ['txn', trueLike],
      req_id: 'BoostView.sendBoostRequest',
      waits: true,
    });
    if (!asked) return;
    button.toggleAttribute('disabled', true);
    if (asked.success) draw(button.firstElementChild, done(text('requested')));
    if (asked.success) toast.success(text('boost_requested'));
    else toast.outcome(asked, text('unable_to_request'));
  }

  async sendAttack(_event: Event, button: HTMLElement): Promise<void> {
    const offered = await act(button, 'send_attack_boost/', {
      success: ['txn', trueLike],
      req_id: 'BoostView.sendAttack',
      waits: true,
    });
    if (!offered) return;
    button.toggleAttribute('disabled', true);
    if (offered.success) draw(button.firstElementChild, done(text('offer_sent')));
    if (offered.success) toast.success(text('attack_sent'));
    else toast.outcome(offered, text('unable_to_send_attack'));
  }

  async useBoost(_event: Event, button: HTMLElement): Promise<void> {
    const { type = '', from = '' } = button.dataset;
    const used = await useBoost(button, type, from, {
      success: exactlyTrue,
      req_id: 'BoostView.useBoost',
      suppress_load_fn: true,
    });
    if (!used) return;
    if (!used.success) {
      toast.outcome(used);
      return;
    }
    const kind = used.answer.type === undefined ? 'attack' : (boostKind(used.answer.type) ?? 'energy');
    toast.success(text(`${kind}_used`));
    if (byId('boost_content')) await this.getBoostData();
  }

  /** What allies have sent, and the player hasn't taken yet. */
  async viewPending(): Promise<void> {
    this.closeView();
    if (await openScreen('game_alerts_view')) {
      findView('game_alert_view').filterShowBoosts();
    }
  }

  growSquad(): void {
    this.closeView();
    openScreen('squad_view');
  }

  private renderSendContent(): void {
    this.show(part('boost_send_template'));
    this.armButtons('renderSendContent');
  }

  private async getBoostData(): Promise<void> {
    const reply = await this.framework.ask('load_boost_requests/', {
      req_id: 'BoostView.getBoostData',
      waits: true,
    });
    if (reply.state !== 'answered') return;
    this.show(part('boost_use_template', { lists: boostLists(reply.answer) }));
    clocks('boost_content', { done: (clock) => this.endRest(clock.closest('section')!) });
    this.armButtons('renderUseContent');
  }

  /** The next boost of the kind can be used. */
  private endRest(list: HTMLElement): void {
    list.querySelector('.boost-rest')?.remove();
    for (const button of list.querySelectorAll('.boost-use')) button.removeAttribute('disabled');
  }

  private show(content: Markup): void {
    const { context } = this;
    const tabs = { send: context === 'send', use: context === 'use', content };
    const page = part('boost_template', tabs);
    this.setElement(showInfoModal(text('title'), page, () => this.closeView()));
  }

  /** What may be asked for or offered now. Nothing waits for it. */
  private async armButtons(name: string): Promise<void> {
    const reply = await this.framework.ask('get_boost_count/', {
      req_id: `BoostView.${name}`,
      dont_track: true,
      ignore_lock: true,
    });
    if (reply.state !== 'answered') return;
    const { request_en, request_st, send_atk, boosts } = reply.answer;
    const arm = (selector: string, flag: Flag) => {
      const button = this.el.querySelector(selector);
      if (flag === true || flag === 'true') button?.removeAttribute('disabled');
    };
    arm('.boost-ask[data-kind=energy]', request_en);
    arm('.boost-ask[data-kind=stamina]', request_st);
    arm('#boost_offer', send_atk);
    byId('boost_pending')?.toggleAttribute('hidden', !(Number(boosts) > 0));
  }
}

const done = (label: string): Markup => html('boost_done_template', { label });
