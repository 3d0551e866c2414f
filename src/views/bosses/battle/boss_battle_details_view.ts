import { logAnalyticsEvent } from '../../../app/controller/analytics';
import {
  getCurrentContext,
  renderArmableItemModal,
  revertContext,
  setFullscreenContext,
} from '../../../app/controller/contexts';
import { playSoundEffect } from '../../../app/controller/sounds';
import { loadedPlayer } from '../../../app/loaded_player';
import { openScreen } from '../../../app/open_screen';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { type AnyRecord, isRecord } from '../../../plugins/record';
import { act, askOnce } from '../../../ui/action';
import { callback } from '../../../ui/callback';
import { openCard } from '../../../ui/cards';
import { type Choice, chooseAmount, type Range } from '../../../ui/chooser';
import { clocks } from '../../../ui/clocks';
import { byId, setText } from '../../../ui/dom';
import { draw, html, type Markup, plainText } from '../../../ui/markup';
import { exactlyTrue, trueLike } from '../../../ui/outcome';
import { scrollPageUp, showPage } from '../../../ui/page';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { toast } from '../../../ui/toast';
import { heal, healPanel } from '../../fights/result/heal';
import type { ActivityTab } from '../activity/boss_battle_activity_view';
import {
  type AttackType,
  type Boss,
  battleSegments,
  bossHealth,
  type Health,
  isRaid,
  partyHealth,
} from '../boss';
import { firstStamina, healRange, staminaRange } from '../choosers/range';
import { openBossShare } from '../share/boss_share_panel_view';
import { actionResult, type BossActionAnswer } from './outcome';

/** What an opening brings along besides the battle. It belongs to that battle alone. */
export interface BossDetailsOptions {
  boss: Boss;
  /** Lets a stranger into a raid. */
  raid_invite?: string | false;
  raid_shop?: AnyRecord;
  raid_bounty?: AnyRecord;
}

type Look = 'win' | 'lose' | 'heal';

const texts = (variables: object) => QorLanguage.extend('boss', variables);

/** The fight against one boss. */
export class BossBattleDetailsView extends QorView {
  override events: Taps<BossBattleDetailsView> = {
    'click .bb_boss_attack': 'attackBoss',
    'click .bb_boss_heal': 'healBoss',
    'click .bb_boss_swap': 'renderAttackChooser',
    'click #bb_boss_back_to_list': 'backToList',
    'click #bb_boss_rewards': 'collectRewards',
    'click #bb_share_rewards': 'shareRewards',
    'click #bb_boss_power_attack': 'openPowerAttackMenu',
    'click #bb_boss_choose_heal': 'renderHealMenu',
    'click #bb_boss_help': 'bossAskForHelp',
    'click #bb_boss_activity': 'openActivity',
    'click #bb_boss_leader': 'openLeader',
    'click #bb_boss_share': 'openShare',
    'click #raid_shop_header_token': 'openRaidShop',
    'click #raid_bounty_header': 'backToList',
    'click #fight_panel_heal': 'heal',
    'click #fight_panel_power_heal': 'powerHeal',
    'click #fight_settings_button': 'fightSettings',
    'click .bb_invite_ally': 'inviteAlly',
    'click #boss_response_results': 'closeOverlay',
  };

  boss!: Boss;
  attack_type: AttackType = 'normal';
  stamina = 1;
  energy = 0;
  private first_attack = true;
  private options!: BossDetailsOptions;
  /** An answer from here was lost: nobody knows how things stand. */
  private lost = false;

  /** Opens a battle over the screen that it was found on. */
  open(options: BossDetailsOptions, context = 'boss_battle_response_view'): void {
    this.options = options;
    this.boss = options.boss;
    setFullscreenContext(
      context,
      callback(() => this.close()),
      {
        revertable: true,
        revertable_targets: [
          'boss_battle_activity_view',
          'boss_battle_leader_view',
          'rewards_modal_view',
          'gamer_point_view',
          'profile_modal_view',
          'chat_view',
        ],
        clean_up: true,
      },
    );
    this.render();
  }

  override render(): void {
    this.lost = false;
    this.energy = Number(this.boss.energy?.last_heal) || this.healing().min;
    this.choose(this.attack_type);
    byId('page_wrapper')?.classList.add('bottom-0-overload');
    scrollPageUp();
    const { boss, options } = this;
    const raid = isRaid(boss) && {
      party: partyHealth(boss),
      owner: boss.raid_object?.owner_alias,
      shop: options.raid_shop,
      bounty: options.raid_bounty,
    };
    const page = { ...boss, full: bossHealth(boss), raid, goal: boss.hlp_req, energy: this.energy };
    showPage(this, QorLanguage.fetch('header.bosses'), html('boss_battle_details_template', texts(page)));
    clocks('boss_battle_details');
    this.drawButtons();
    if (boss.action === 'locked') this.displayDefeatedBoss();
    else if (boss.action === 'failed') this.say(QorLanguage.fetch('boss.expired'), 'lose');
    else if (boss.action === 'start' || boss.action === 'attack') this.renderAttackChooser();
  }

  close(): void {
    byId('page_wrapper')?.classList.remove('bottom-0-overload');
    byId('boss_battle_details')?.remove();
  }

  /** The end of a back step that leads here. */
  async comeBack(): Promise<void> {
    if (byId('boss_battle_details') && !this.lost) return;
    const reply = await this.framework.ask(path('do_load_boss_new', ...battleSegments(this.boss)), {
      waits: true,
    });
    if (reply.state !== 'answered' || !isRecord(reply.answer?.boss)) {
      openScreen('boss_list_view');
      return;
    }
    this.merge(reply.answer.boss);
    this.render();
  }

  backToList(): void {
    const opened = ['boss_battle_response_view', 'boss_battle_news_response_view'].includes(
      getCurrentContext() || '',
    );
    if (opened) revertContext();
    else openScreen('boss_list_view');
  }

  async attackBoss(_event: Event, button: HTMLElement): Promise<void> {
    logAnalyticsEvent('boss', { action: 'attack' });
    const action = this.attack_type === 'power' ? 'do_power_attack_boss_new' : 'do_attack_boss_new';
    await this.fight(button, path(action, ...battleSegments(this.boss), this.stamina), 'attackBoss');
  }

  async healBoss(_event: Event, button: HTMLElement): Promise<void> {
    await this.fight(button, path('do_raid_heal', ...battleSegments(this.boss), this.energy), 'healBoss');
  }

  renderAttackChooser(): void {
    const { boss } = this;
    const held = this.held('st_max');
    const kinds = (['normal', 'power'] as const)
      .map((kind) => ({ kind, range: this.range(kind) }))
      .filter(({ kind, range }) => kind === 'normal' || range.min <= held)
      .map(({ kind, range }) => ({ ...this.weapon(kind), kind, range, chosen: kind === this.attack_type }));
    if (!kinds.some(({ chosen }) => chosen)) kinds[0]!.chosen = true;
    const sheet = html('boss_battle_attack_choice_template', texts({ kinds, name: boss.name }));
    chooseAmount({
      sheet,
      ...this.choose(kinds.find(({ chosen }) => chosen)!.kind),
      changed: (stamina) => {
        this.stamina = stamina;
        if (boss.stamina) boss.stamina[`last_${this.attack_type}`] = stamina;
      },
      kind: (kind) => this.choose(kind as AttackType),
      done: () => this.updatePowerIcon(),
    });
  }

  renderHealMenu(): void {
    const range = this.healing();
    chooseAmount({
      sheet: html('raid_boss_heal_choice_template', texts({ range })),
      value: this.energy,
      range,
      changed: (energy) => {
        this.energy = energy;
      },
      done: () => setText('boss_heal_stamina_badge', this.energy),
    });
  }

  /** Shows the chosen attack on what makes it. */
  updatePowerIcon(): void {
    const { name, picture } = this.weapon(this.attack_type);
    byId('boss_attack_icon_img')?.setAttribute('src', picture);
    setText('boss_attack_stamina_badge', this.stamina);
    setText('boss_attack_name', name);
  }

  async collectRewards(_event: Event, button: HTMLElement): Promise<void> {
    logAnalyticsEvent('boss', { action: 'collect_rewards' });
    const { boss } = this;
    const { id, u_id, s_ts, raid_object: raid } = boss;
    const request = isRaid(boss)
      ? path('do_collect_raid', id, u_id, s_ts, raid?._id ?? '')
      : path('do_collect_boss_new', id, u_id);
    const collected = await act<BossActionAnswer>(button, request, {
      req_id: 'BossBattleDetailsView.collectRewards',
      success: ['response.txn', trueLike],
    });
    if (!collected) return;
    this.merge(collected.answer.boss);
    if (!collected.success && this.boss.action === 'collect') {
      this.say(plainText(collected.message) || QorLanguage.fetch('header.hs_server_error'), 'lose');
      return;
    }
    const { inv_out, xp, cash, msg } = collected.answer.response ?? {};
    this.boss.contrib = { ...this.boss.contrib, ...(inv_out && { inv: Object.values(inv_out) }), xp, cash };
    this.drawButtons();
    this.displayDefeatedBoss(msg);
    this.framework.notify('boss_attacked', 'goals');
  }

  async shareRewards(_event: Event, button: HTMLElement): Promise<void> {
    logAnalyticsEvent('boss', { action: 'share_rewards' });
    const shared = await act(button, path('do_boss_request_collect', this.boss.id), {
      req_id: 'BossBattleDetailsView.bossPublishShareRewards',
      success: ['txn', exactlyTrue],
    });
    const msg = shared?.answer?.response?.msg;
    if (msg) this.say(plainText(msg), shared.success ? 'win' : 'lose');
  }

  async bossAskForHelp(_event: Event, button: HTMLElement): Promise<void> {
    const { id, is_owner, help } = this.boss;
    if (!is_owner) {
      this.say(QorLanguage.fetch('boss.owner_helps'), 'lose');
      return;
    }
    logAnalyticsEvent('boss', { action: 'request_help' });
    const { titl, cap, img, desc, url } = help ?? {};
    if (this.framework.getNetwork() === 'fb' && titl && cap && img && desc) {
      this.framework.plugin('QorSocial', 'qPostFBRequest', [{ method: 'share', href: url }]);
    }
    const asked = await act(button, path('do_boss_request_help', id, 0), {
      req_id: 'BossBattleDetailsView.bossPublishHelpRequest',
      success: ['response.txn', exactlyTrue],
    });
    if (!asked) return;
    logAnalyticsEvent('request_help', { type: 'boss' });
    if (asked.message) this.say(plainText(asked.message), asked.success ? 'win' : 'lose');
  }

  /** A raid has one power attack; other bosses grow theirs with the player's friends. */
  async openPowerAttackMenu(_event: Event, button: HTMLElement): Promise<void> {
    const { boss } = this;
    if (isRaid(boss)) {
      this.renderAttackChooser();
      return;
    }
    const reply = await askOnce(button, path('do_get_boss_special_attacks', boss.u_id, boss.id), {
      req_id: 'BossBattleDetailsView.openPowerAttackMenu',
    });
    if (reply.state === 'answered') openCard('power_attack', reply.answer);
  }

  async openRaidShop(_event: Event, button: HTMLElement): Promise<void> {
    const reply = await askOnce(button, 'load_bosses_new/raid', {
      req_id: 'BossBattleDetailsView.openRaidShop',
    });
    if (reply.state === 'answered') openCard('render_raid_shop', { data: reply.answer.raid_shop });
  }

  openActivity(_event?: Event, _button?: HTMLElement, tab?: ActivityTab): void {
    const activity = findView('boss_battle_activity_view');
    if (activity) activity.render(this.boss, tab);
  }

  openLeader(): void {
    const leaders = findView('boss_battle_leaderboard_view');
    if (leaders) leaders.render(this.boss);
  }

  openShare(): void {
    if (!this.boss.is_owner) {
      this.say(QorLanguage.fetch('boss.owner_shares'), 'lose');
      return;
    }
    openBossShare(this.boss);
  }

  heal(_event: Event, button: HTMLElement): Promise<void> {
    return this.payMedic(button, false);
  }

  powerHeal(_event: Event, button: HTMLElement): Promise<void> {
    return this.payMedic(button, true);
  }

  fightSettings(): void {
    openCard('fight_settings');
  }

  async inviteAlly(_event: Event, button: HTMLElement): Promise<void> {
    const invited = await act(button, path('invite_user_new', button.dataset.uid!), {
      req_id: 'InviteView.BossBattleDetailsView',
      success: ['txn', trueLike],
    });
    const text = (name: string) => QorLanguage.fetch(`profile_modal.invite_${name}`);
    if (invited?.success) toast.success(text('success'));
    else if (invited) toast.failure(text('fail'));
  }

  closeOverlay(): void {
    byId('boss_response_results')?.classList.add('invisible', 'translate-y-200');
  }

  /** Words in the box below the battle. */
  say(message: string, look: Look): void {
    this.showBox(html('boss_battle_response_msg_template', { message }), look);
  }

  private async fight(button: HTMLElement, request: string, name: string): Promise<void> {
    const done = await act<BossActionAnswer>(button, request, {
      req_id: `BossBattleDetailsView.${name}`,
      data: { invite: this.options.raid_invite || false },
      success: ['response.txn', trueLike],
    });
    this.lost = !done;
    if (!done || !byId('boss_battle_details')) return;
    const { answer, success } = done;
    this.merge(answer.boss);
    this.moveBars();
    this.framework.notify('boss_attacked', 'goals');
    if (success) this.showResult(answer);
    else this.answerFailure(answer);
  }

  private showResult(answer: BossActionAnswer): void {
    const { response = {} } = answer;
    const language = QorLanguage.getDictionary('fight_response');
    const result = actionResult(answer, { first: this.first_attack, texts: language });
    this.first_attack = false;
    const healed = response.heal !== undefined;
    this.showBox(html('boss_response_results_template', texts(result)), healed ? 'heal' : 'win');
    if (!healed) {
      draw('boss_slash_container', html('boss_hit_template', { damage: response.dam }));
      playSoundEffect('battle_win');
    }
    if (result.drops[0]) renderArmableItemModal(result.drops[0]);
    if (response.l_board) this.boss.l_board = response.l_board;
    this.drawButtons('cont' in response);
  }

  private answerFailure({ response = {} }: BossActionAnswer): void {
    const { code, msg } = response;
    const told = plainText(msg ?? '') || QorLanguage.fetch('header.hs_server_error');
    if (code === 'stamina') {
      const short = this.attack_type === 'power' && this.held('st') < this.stamina;
      if (short) this.framework.stopListenFor('swap_attack_type');
      if (short)
        this.framework.listenFor(
          'swap_attack_type',
          callback(() => this.renderAttackChooser()),
        );
      openCard(short ? 'power_attack_stamina' : 'no_stamina');
    } else if (code === 'energy_raid') openCard('no_energy_raid');
    else if (code === 'heal') this.offerMedic();
    else if (code === 'not_an_ally') {
      const player = loadedPlayer();
      const stranger = player && String(this.boss.u_id) !== String(player.get('u_id')) && this.boss.u_id;
      this.showBox(html('boss_stranger_template', texts({ message: told, stranger })), 'lose');
    } else {
      this.drawButtons();
      if (this.boss.action !== 'collect') this.say(told, 'lose');
    }
  }

  private async offerMedic(): Promise<void> {
    const panel = await healPanel();
    if (panel) this.showBox(panel, 'lose');
  }

  private async payMedic(button: HTMLElement, power: boolean): Promise<void> {
    logAnalyticsEvent('boss', { action: power ? 'powerHeal' : 'heal' });
    const refusal = await heal(button, power, 'BossBattleDetailsView');
    if (refusal) this.showBox(refusal, 'lose');
  }

  private displayDefeatedBoss(msg?: string): void {
    const { contrib = {}, name, ttd } = this.boss;
    const summary = { msg, name, ttd, ...contrib, inv: contrib.inv ?? [] };
    this.showBox(html('boss_defeated_results_template', texts(summary)), 'win');
  }

  private showBox(contents: Markup, look: Look): void {
    const box = byId('boss_response_results');
    if (!box) return;
    draw(box, contents);
    box.dataset.look = look;
    // It has to be laid out below first, or it would have no way to go.
    box.getBoundingClientRect();
    box.classList.remove('invisible', 'translate-y-200');
  }

  /** `goes_on`: an answer may say that the battle is over before its record does. */
  private drawButtons(goes_on = true): void {
    const { boss } = this;
    const world = boss.type === 'world';
    const state = !goes_on && !world ? 'collect' : boss.action;
    const fights = !['collect', 'locked', 'failed', 'timeout'].includes(state ?? '');
    const buttons = {
      fights: fights && this.weapon(this.attack_type),
      raid: isRaid(boss) && { label: boss.theme_lang?.heal_string },
      collect: state === 'collect',
      share: state === 'locked',
      wait: state === 'timeout' && { seconds: boss.timer?.next_time ?? 0 },
      theme: boss.theme,
    };
    draw('boss_button_container', html('boss_battle_buttons_template', texts(buttons)));
    byId('boss_battle_details')?.classList.toggle('boss-dead', state === 'collect' || state === 'locked');
    if (state === 'timeout') {
      clocks('boss_button_container', {
        done: () => {
          boss.action = 'attack';
          this.drawButtons();
        },
      });
    }
    this.updatePowerIcon();
  }

  private moveBars(): void {
    const { boss } = this;
    const move = (name: string, health?: Health) => {
      if (!health) return;
      setText(`hp_${name}_qty`, health.text);
      byId(`hp_${name}_progress`)?.style.setProperty('width', `${health.percent}%`);
    };
    move('boss', bossHealth(boss));
    move('raid', partyHealth(boss));
    if (boss.hlp_req) setText('boss_goal_percent', `${boss.hlp_req.percent}%`);
  }

  /** Fields that an answer leaves out keep their values. */
  private merge(boss: unknown): void {
    if (isRecord(boss)) Object.assign(this.boss, boss);
  }

  private choose(kind: AttackType): Pick<Choice, 'value' | 'range'> {
    const range = this.range(kind);
    this.attack_type = kind;
    this.stamina = firstStamina(this.boss, kind, range);
    return { value: this.stamina, range };
  }

  private range(kind: AttackType): Range {
    const least = (name: AttackType) => Number(this.framework.config(`boss_stamina.${name}.min`));
    const limits = { least: { normal: least('normal'), power: least('power') }, held: this.held('st_max') };
    return staminaRange(this.boss, kind, limits);
  }

  private healing = (): Range => healRange(this.boss, this.held('en_max'));

  private held(attribute: 'st' | 'st_max' | 'en_max'): number {
    const player = loadedPlayer();
    return Number(player && player.get(attribute));
  }

  private weapon(kind: AttackType): { name: string; picture: string } {
    const { theme_lang: theme = {}, power } = this.boss;
    const image = isRaid(this.boss) ? this.framework.config('raid_power_attack_image') : power?.image;
    const inventory = `${this.framework.config('framework.cdn_url')}inventory/`;
    return kind === 'power'
      ? {
          name: theme.power_attack_string ?? QorLanguage.fetch('boss.power_attack'),
          picture: theme.power_attack_img ?? `${inventory}${image || 'barrage_attack.png'}`,
        }
      : {
          name: theme.attack_string ?? QorLanguage.fetch('boss.normal_attack'),
          picture:
            theme.normal_attack_img ??
            this.framework.plugin('QorImageManager', 'getImagePath', ['normal_attack']),
        };
  }
}
