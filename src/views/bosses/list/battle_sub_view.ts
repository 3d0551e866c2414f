import { setAnalyticsScreen } from '../../../app/controller/analytics';
import { openScreen } from '../../../app/open_screen';
import { QorLanguage } from '../../../plugins/qor_language';
import { QorView, type Taps } from '../../../plugins/qor_view';
import type { AnyRecord } from '../../../plugins/record';
import { askOnce } from '../../../ui/action';
import { openCard } from '../../../ui/cards';
import { clocks } from '../../../ui/clocks';
import { draw, html, plainText } from '../../../ui/markup';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { rows } from '../../../ui/rows';
import { toast } from '../../../ui/toast';
import { type Boss, battleSegments, isRaid } from '../boss';
import { bossRow } from './boss_row';

export interface BossListAnswer extends AnyRecord {
  bosses?: Boss[];
  /** The tab that this is. */
  init_type?: string;
  active_count?: Record<string, { count?: number; can_start?: boolean; event?: boolean } | undefined>;
  raid_shop?: AnyRecord;
  raid_bounty?: AnyRecord;
}

/** The tabs with the counts that their badges show. */
const TABS = { single: 'single', coop: 'coop', world: 'world', raid: 'raid', squad: 'ally' };

/** All bosses of a kind: those that are being fought, and those that could be woken. */
export class BattleSubView extends QorView {
  override events: Taps<BattleSubView> = {
    'click .show-boss-type-tab': 'applyFilter',
    'click .bb_start_boss': 'startBoss',
    'click .bb_view_boss': 'viewBoss',
    'click .bb_view_requirements': 'viewRequirements',
    'click .raid-job-cta': 'raidJobCallToAction',
  };

  /** The tab on screen. */
  filter_key = '';
  private answer: BossListAnswer = {};

  override render(answer: BossListAnswer): void {
    setAnalyticsScreen('boss_list');
    this.answer = answer;
    this.filter_key = answer.init_type || this.filter_key || 'single';
    // A back step brings the tab that was on screen, whoever had opened it.
    this.framework.writeString('last_boss_type', this.filter_key);
    draw('boss_collection', html('boss_list_template', QorLanguage.extend('boss', this.page())));
    this.setElement('#battle_content');
    this.el.querySelector('[aria-selected=true]')?.scrollIntoView({ block: 'nearest', inline: 'center' });
    const texts = QorLanguage.getDictionary('boss');
    const bosses = this.bosses();
    rows(
      'boss_items',
      bosses,
      (boss, index) =>
        html('boss_battle_list_template', { ...bossRow(boss, texts), index, game_lang: texts }),
      {
        empty: html('battle_sub_empty_template', QorLanguage.extend('boss', {})),
      },
    );
    clocks('boss_items');
  }

  /** The tab changes with its answer. */
  async applyFilter(_event: Event, tab: HTMLElement): Promise<void> {
    const reply = await askOnce<BossListAnswer>(tab, path('load_bosses_new', tab.dataset.type!), {
      req_id: 'BattleSubView.applyFilter',
    });
    if (reply.state === 'answered') this.render({ init_type: tab.dataset.type, ...reply.answer });
  }

  startBoss(_event: Event, button: HTMLElement): void {
    const boss = this.bossOf(button);
    if (boss) this.open(button, boss, path('do_start_boss_new', boss.id, boss.u_id), 'startBoss');
  }

  viewBoss(_event: Event, button: HTMLElement): void {
    const boss = this.bossOf(button);
    if (!boss) return;
    const { raid_object: raid } = boss;
    const fallen = raid && Number(raid.dead) === 1;
    const request = fallen
      ? path('do_view_collect_raid', raid.boss_id, raid.user_id, raid.start_ts, raid._id)
      : path('do_load_boss_new', ...battleSegments(boss));
    this.open(button, boss, request, 'viewBoss');
  }

  viewRequirements(_event: Event, button: HTMLElement): void {
    const boss = this.bossOf(button);
    if (boss) openCard('boss_requirements', bossRow(boss, {}).locks);
  }

  raidJobCallToAction(): void {
    openScreen('chat_view', { path: 'do_load_mobile_chat/job', req_id: 'BattleSubView.raidJobCallToAction' });
  }

  private async open(button: HTMLElement, boss: Boss, request: string, name: string): Promise<void> {
    const reply = await askOnce(button, request, { req_id: `BossBattleListView.${name}` });
    if (reply.state !== 'answered') return;
    const { answer } = reply;
    const battle = answer?.boss && findView('boss_battle_details_view');
    const { raid_shop, raid_bounty } = this.answer;
    if (battle)
      battle.open({ boss: { ...boss, ...answer.boss }, ...(isRaid(boss) && { raid_shop, raid_bounty }) });
    else toast.failure(plainText(answer?.response?.msg ?? '') || QorLanguage.fetch('header.hs_server_error'));
  }

  private bosses(): Boss[] {
    return (this.answer.bosses ?? []).filter((boss) => !isRaid(boss) || this.hasRaids());
  }

  private bossOf(button: HTMLElement): Boss | undefined {
    return this.bosses()[Number(button.closest<HTMLElement>('[data-index]')?.dataset.index)];
  }

  private hasRaids(): boolean {
    return Boolean(this.framework.config('raids_enabled'));
  }

  private page(): object {
    const { active_count: counts = {}, raid_active } = this.answer;
    const tabs = Object.entries(TABS)
      .filter(([type]) => type !== 'raid' || this.hasRaids())
      .map(([type, counter]) => {
        const { count = 0, can_start, event } = counts[counter] ?? {};
        return {
          type,
          label: QorLanguage.fetch(`boss.${type}_boss`),
          badge: count || ((can_start || event) && '!'),
          selected: type === this.filter_key,
        };
      });
    return { tabs, raid_active };
  }
}
