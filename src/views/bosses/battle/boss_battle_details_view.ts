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
import type { ActionPath } from '../../../contract';
import type { Boss, BossDeed, RaidGains } from '../../../contract/bosses';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import { isRecord } from '../../../plugins/record';
import { act, askOnce } from '../../../ui/action';
import { callback } from '../../../ui/callback';
import { openCard } from '../../../ui/cards';
import { clocks, setClocks } from '../../../ui/clocks';
import { byId, setText, toggle } from '../../../ui/dom';
import { draw, drawChanged, html, type Markup, plainText } from '../../../ui/markup';
import { exactlyTrue, trueLike } from '../../../ui/outcome';
import { scrollPageUp, showPage } from '../../../ui/page';
import { path } from '../../../ui/path';
import { findView, standingView } from '../../../ui/registered';
import { hideStrip, type StripLook, showStrip } from '../../../ui/result_strip';
import { answerRefusal } from '../../../ui/shortage';
import { toast } from '../../../ui/toast';
import { heal, healPanel } from '../../fights/result/heal';
import type { ActivityTab } from '../activity/boss_battle_activity_view';
import { battleSegments, bossHealth, type Health, isRaid, partyFell, partyHealth } from '../boss';
import { held, Loadout } from '../choosers/loadout';
import { openBossShare } from '../share/boss_share_panel_view';
import { battlePage, defeated } from './battle_page';
import { actionResult } from './outcome';
import { raidHeader } from './raid_header';

/** What an opening brings along besides the battle. It belongs to that battle alone. */
interface BossDetailsOptions extends RaidGains {
  boss: Boss;
  /** Lets a stranger into a raid. */
  raid_invite?: string | false;
}

const CONTEXT = 'boss_battle_response_view';

type Deed = ActionPath<'do_attack_boss_new' | 'do_power_attack_boss_new' | 'do_raid_heal'>;

const STRIP = 'boss_response_results';

/** In credits: what the time of a lost battle costs once more. */
const EXTENSION = 4;

const texts = (variables: object) => QorLanguage.extend('boss', variables);
const serverError = () => QorLanguage.fetch('header.hs_server_error');

/** The fight against one boss. */
export class BossBattleDetailsView extends QorView {
  override events: Taps<BossBattleDetailsView> = {
    'click .bb_boss_attack': 'attackBoss',
    'click .bb_boss_heal': 'healBoss',
    'click .bb_boss_swap': 'renderAttackChooser',
    'click #bb_boss_back_to_list': 'backToList',
    'click #bb_boss_rewards': 'collectRewards',
    'click #bb_extend_boss_battle': 'extendBossBattle',
    'click #bb_share_rewards': 'shareRewards',
    'click #bb_boss_power_attack': 'openPowerAttackMenu',
    'click #bb_boss_choose_heal': 'renderHealMenu',
    'click #bb_boss_help': 'bossAskForHelp',
    'click #bb_boss_activity': 'openActivity',
    'click #bb_boss_leader': 'openLeader',
    'click #bb_boss_share': 'openShare',
    'click #raid_shop_header_token': 'openRaidShop',
    'click #raid_bounty_header': 'openBounties',
    'click #boss_response_results': 'closeOverlay',
    'click #fight_panel_heal': 'heal',
    'click #fight_panel_power_heal': 'powerHeal',
    'click #fight_settings_button': 'fightSettings',
    'click .bb_invite_ally': 'inviteAlly',
  };

  boss!: Boss;
  private readonly loadout = new Loadout();
  private first_attack = true;
  private options!: BossDetailsOptions;
  private returning?: Promise<void>;

  /** Opens a battle over the screen that it was found on. */
  open(options: BossDetailsOptions): void {
    this.options = options;
    this.boss = options.boss;
    this.loadout.begin(options.boss);
    setFullscreenContext(CONTEXT);
    this.begin();
  }

  private begin(): void {
    this.render();
    if (this.boss.action === 'start' || this.boss.action === 'attack') this.renderAttackChooser();
  }

  override render(): void {
    const { boss, loadout } = this;
    scrollPageUp();
    const page = texts(battlePage(boss, loadout.energy));
    showPage(this, QorLanguage.fetch('header.bosses'), html('boss_battle_details_template', page));
    draw('boss_raid_header', raidHeader(this.options));
    clocks('boss_facts');
    this.drawButtons();
    if (boss.action === 'locked') this.displayDefeatedBoss();
    else if (boss.action === 'failed') this.tellDefeat();
  }

  /** The end of a back step that leads here: whatever took the battle's place, it is loaded again. */
  comeBack(): Promise<void> {
    this.returning ??= this.reload().finally(() => {
      this.returning = undefined;
    });
    return this.returning;
  }

  private async reload(): Promise<void> {
    const reply = await this.framework.ask(path('do_load_boss_new', ...battleSegments(this.boss)), {
      waits: true,
    });
    // The player has gone on.
    if (reply.state === 'dropped') return;
    if (reply.state !== 'answered' || !isRecord(reply.answer.boss)) {
      openScreen('boss_list_view');
      return;
    }
    this.merge(reply.answer.boss);
    setFullscreenContext(CONTEXT);
    this.render();
  }

  backToList(): void {
    const opened = ['boss_battle_response_view', 'boss_battle_news_response_view'].includes(
      getCurrentContext() || '',
    );
    if (opened) revertContext();
    else openScreen('boss_list_view');
  }

  /** They stand at the top of the raids, wherever the player had come from. */
  openBounties(): void {
    const list = standingView('battle_sub_view');
    if (list) list.left = undefined;
    openScreen('boss_list_view', {
      path: 'load_bosses_new/raid',
      req_id: 'BossBattleDetailsView.backToList',
    });
  }

  async attackBoss(_event: Event, button: HTMLElement): Promise<void> {
    logAnalyticsEvent('boss', { action: 'attack' });
    const { attack_type, stamina } = this.loadout;
    const action = attack_type === 'power' ? 'do_power_attack_boss_new' : 'do_attack_boss_new';
    await this.fight(button, path(action, ...battleSegments(this.boss), stamina), 'attackBoss');
  }

  async healBoss(_event: Event, button: HTMLElement): Promise<void> {
    const request = path('do_raid_heal', ...battleSegments(this.boss), this.loadout.energy);
    await this.fight(button, request, 'healBoss');
  }

  renderAttackChooser(): void {
    this.loadout.chooseAttack(() => this.updatePowerIcon());
  }

  renderHealMenu(): void {
    this.loadout.chooseHeal(() => setText('boss_heal_stamina_badge', this.loadout.energy));
  }

  /** Shows the chosen attack on what makes it. */
  updatePowerIcon(): void {
    const { weapon, stamina } = this.loadout;
    byId('boss_attack_icon_img')?.setAttribute('src', weapon.picture);
    setText('boss_attack_stamina_badge', stamina);
    setText('boss_attack_name', weapon.name);
  }

  async collectRewards(_event: Event, button: HTMLElement): Promise<void> {
    logAnalyticsEvent('boss', { action: 'collect_rewards' });
    const { boss } = this;
    const { id, u_id, s_ts, raid_object: raid } = boss;
    const request = isRaid(boss)
      ? path('do_collect_raid', id, u_id, s_ts, raid?._id ?? '')
      : path('do_collect_boss_new', id, u_id);
    const collected = await act(button, request, {
      req_id: 'BossBattleDetailsView.collectRewards',
      success: ['response.txn', trueLike],
    });
    if (boss !== this.boss) return;
    if (!collected) return;
    this.merge(collected.answer.boss);
    if (!collected.success && boss.action === 'collect') {
      this.say(plainText(collected.message) || serverError(), 'lost');
      return;
    }
    const { inv_out, xp, cash, msg } = collected.answer.response;
    boss.contrib = { ...boss.contrib, ...(inv_out && { inv: inv_out }), xp, cash };
    this.drawButtons();
    this.displayDefeatedBoss(msg);
    this.framework.notify('boss_attacked', 'goals');
  }

  /** A lost battle goes on where it stood. */
  async extendBossBattle(_event: Event, button: HTMLElement): Promise<void> {
    const { boss } = this;
    const extended = await act(button, path('do_extend_boss', ...battleSegments(boss)), {
      req_id: 'BossBattleDetailsView.extendBossBattle',
      success: ['response.txn', exactlyTrue],
    });
    if (!extended || boss !== this.boss) return;
    this.merge(extended.answer.boss);
    if (extended.success) this.begin();
    else answerRefusal(extended, EXTENSION, (words) => this.say(words, 'lost'));
  }

  async shareRewards(_event: Event, button: HTMLElement): Promise<void> {
    logAnalyticsEvent('boss', { action: 'share_rewards' });
    const shared = await act(button, path('do_boss_request_collect', this.boss.id), {
      req_id: 'BossBattleDetailsView.bossPublishShareRewards',
      success: ['txn', exactlyTrue],
    });
    const msg = shared?.answer.response.msg;
    if (msg) this.say(plainText(msg), shared.success ? 'won' : 'lost');
  }

  async bossAskForHelp(_event: Event, button: HTMLElement): Promise<void> {
    const { id, is_owner, help } = this.boss;
    if (!is_owner) {
      this.say(QorLanguage.fetch('boss.owner_helps'), 'lost');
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
    if (asked.message) this.say(plainText(asked.message), asked.success ? 'won' : 'lost');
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
    findView('boss_battle_activity_view').render(this.boss, tab);
  }

  openLeader(): void {
    findView('boss_battle_leaderboard_view').render(this.boss);
  }

  openShare(): void {
    if (this.boss.is_owner) openBossShare(this.boss);
    else this.say(QorLanguage.fetch('boss.owner_shares'), 'lost');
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
    const text = (name: 'success' | 'fail') => QorLanguage.fetch(`profile_modal.invite_${name}`);
    if (invited?.success) {
      toast.success(text('success'));
      this.closeOverlay();
    } else if (invited) toast.failure(text('fail'));
  }

  closeOverlay(): void {
    hideStrip(STRIP);
    this.clearHit();
    byId('bb_boss_attack')?.classList.remove('disabled');
  }

  /** Words in the box below the battle. */
  say(message: string, look: StripLook): void {
    this.tell(html('boss_battle_response_msg_template', { message }), look);
  }

  private tell(contents: Markup, look: StripLook): void {
    showStrip(STRIP, contents, look);
    this.clearHit();
  }

  /** Its figure leaves with the result that it belongs to. */
  private clearHit(): void {
    byId('boss_slash_container')?.replaceChildren();
  }

  private tellDefeat(): void {
    const { boss } = this;
    const why = partyFell(boss) ? 'fell' : isRaid(boss) ? 'expired' : 'extendable';
    this.say(`${QorLanguage.fetch('boss.defeat')} ${QorLanguage.fetch(`boss.${why}`)}`, 'lost');
  }

  private async fight(button: HTMLElement, request: Deed, name: string): Promise<void> {
    const { boss } = this;
    const done = await act(button, request, {
      req_id: `BossBattleDetailsView.${name}`,
      data: { invite: this.options.raid_invite || false },
      success: ['response.txn', trueLike],
    });
    if (boss !== this.boss) return;
    if (!done || !byId('boss_battle_details')) return;
    this.merge(done.answer.boss);
    this.moveBars();
    this.framework.notify('boss_attacked', 'goals');
    if (done.success) this.showResult(done.record);
    else this.answerFailure(done.record?.code, plainText(done.message) || serverError());
  }

  private showResult(deed: BossDeed): void {
    const { boss } = this;
    const language = QorLanguage.getDictionary('fight_response');
    const result = actionResult(deed, { joins: this.first_attack && !boss.is_owner, texts: language });
    this.first_attack = false;
    const healed = deed.heal !== undefined;
    const fell = partyFell(boss);
    const look = healed ? 'news' : fell ? 'lost' : 'won';
    this.tell(html('boss_response_results_template', texts({ ...result, fell })), look);
    if (!healed) {
      draw('boss_slash_container', html('boss_hit_template', { damage: deed.dam }));
      playSoundEffect(fell ? 'battle_loss' : 'battle_win');
    }
    if (result.drops[0]) renderArmableItemModal(result.drops[0]);
    if (deed.l_board) boss.l_board = deed.l_board;
    this.countGains(deed);
    // An answer may say that a battle is over, or that a world boss needs a rest, before its record does.
    const fights = boss.action === 'attack' || boss.action === 'start';
    if (fights && fell) boss.action = 'failed';
    else if (fights && boss.type === 'world') boss.action = 'timeout';
    else if (fights && !deed.cont) boss.action = 'collect';
    this.drawButtons();
  }

  /** Tokens and bounties go on from where the list left them. */
  private countGains({ raid_shop, raid_bounty }: RaidGains): void {
    if (!raid_shop && !raid_bounty) return;
    const { options } = this;
    if (raid_shop) options.raid_shop = { ...options.raid_shop, ...raid_shop };
    if (raid_bounty) options.raid_bounty = raid_bounty;
    draw('boss_raid_header', raidHeader(options));
  }

  private answerFailure(code: string | undefined, told: string): void {
    const { boss, loadout } = this;
    if (code === 'stamina') {
      const short = loadout.attack_type === 'power' && held('st') < loadout.stamina;
      if (short) this.offerOtherAttack();
      else openCard('no_stamina');
    } else if (code === 'energy_raid') openCard('no_energy_raid');
    else if (code === 'heal') this.offerMedic();
    else if (code === 'not_an_ally') {
      const player = loadedPlayer();
      const stranger = player && String(boss.u_id) !== String(player.get('user_id')) && boss.u_id;
      this.tell(html('boss_stranger_template', texts({ message: told, stranger })), 'lost');
      byId('bb_boss_attack')?.classList.add('disabled');
    } else {
      this.drawButtons();
      if (boss.action === 'collect') this.closeOverlay();
      else if (boss.action === 'failed') this.tellDefeat();
      else this.say(told, 'lost');
    }
  }

  private offerOtherAttack(): void {
    this.framework.stopListenFor('swap_attack_type');
    this.framework.listenFor(
      'swap_attack_type',
      callback(() => this.renderAttackChooser()),
    );
    openCard('power_attack_stamina');
  }

  private async offerMedic(): Promise<void> {
    const panel = await healPanel();
    if (panel) this.tell(panel, 'lost');
  }

  private async payMedic(button: HTMLElement, power: boolean): Promise<void> {
    logAnalyticsEvent('boss', { action: power ? 'powerHeal' : 'heal' });
    const refusal = await heal(button, power, 'BossBattleDetailsView');
    if (refusal) this.tell(refusal, 'lost');
  }

  private displayDefeatedBoss(msg?: string): void {
    this.tell(html('boss_defeated_results_template', texts(defeated(this.boss, msg))), 'won');
    setText('boss_timer_text', QorLanguage.fetch('boss.recharging_next_atk'));
  }

  private drawButtons(): void {
    const { boss } = this;
    const { action } = boss;
    const fights = !['collect', 'locked', 'failed', 'timeout'].includes(action ?? '');
    const fallen = action === 'collect' || action === 'locked';
    const page = texts({
      fights: fights && this.loadout.weapon,
      raid: isRaid(boss) && { label: boss.theme_lang?.heal_string },
      collect: action === 'collect',
      share: action === 'locked',
      extend: action === 'failed' && !isRaid(boss) && { cost: EXTENSION },
      wait: action === 'timeout' && { seconds: boss.timer?.next_time ?? 0 },
    });
    const buttons = html('boss_battle_buttons_template', page);
    if (!drawChanged('boss_button_container', buttons)) return;
    if (fallen) this.displayDeadIcon();
    // Nobody has to hurry any more.
    toggle('boss_timer', action !== 'collect');
    if (action === 'timeout') clocks('boss_button_container', { done: () => this.endRest() });
    this.updatePowerIcon();
  }

  /** A world boss can be hit again. */
  private endRest(): void {
    this.boss.action = 'attack';
    this.drawButtons();
  }

  private displayDeadIcon(): void {
    const { dsrc_lg, src_lg, theme_lang } = this.boss;
    const picture =
      theme_lang?.done_img ?? this.framework.plugin('QorImageManager', 'getImagePath', ['dead_boss']);
    byId('boss_battle_details')?.classList.add('boss-dead');
    byId('boss_picture')?.setAttribute('src', dsrc_lg ?? src_lg ?? '');
    draw('boss_dead_container', html('dead_boss_overlay_template', { picture }));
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
    const facts = byId('boss_facts');
    if (facts && boss.timer) setClocks(facts, `data-seconds="${Number(boss.timer.time)}"`);
  }

  /** Fields that an answer leaves out keep their values. */
  private merge(boss: unknown): void {
    if (isRecord(boss)) Object.assign(this.boss, boss);
  }
}
