import { playSoundEffect } from '../../../app/controller/sounds';
import type { WarTarget, WarTargets } from '../../../contract/wars';
import { listOf } from '../../../plugins/given';
import type { Taps } from '../../../plugins/qor_view';
import { act } from '../../../ui/action';
import { clocks } from '../../../ui/clocks';
import { show } from '../../../ui/dom';
import { draw, html } from '../../../ui/markup';
import { integer } from '../../../ui/numbers';
import { notRefused, trueLike } from '../../../ui/outcome';
import { rows } from '../../../ui/rows';
import { toast } from '../../../ui/toast';
import type { WarHeader } from './header_record';
import type { WarPaths } from './mode';
import { WarRegion } from './region';
import { request } from './request';
import { mayRefresh } from './targets';

type Tab = 'list' | 'saved';

/** What reports call their requests. */
const LOADS: Record<Tab, string> = { list: 'renderList', saved: 'renderSavedTargets' };

/** Whom the player can attack: those that the server offers, and those that the player has saved. */
export class BaseWarsTargetList extends WarRegion {
  override events: Taps<BaseWarsTargetList> = {
    'click .fw_list_tab': 'toggleList',
    'click .war-refresh': 'refresh',
    'click .bb_fw_attack_target': 'attackTarget',
    'click .bb_fw_drop_target': 'dropTarget',
    'click .bb_fw_view_profile': 'viewProfile',
    'click .war-revive': 'revive',
  };

  protected readonly place = 'content';
  private tab: Tab = 'list';
  private targets: WarTarget[] = [];
  /** Only the newest answer is drawn. */
  private asked = 0;
  /** The knock-out, by its end, that the server has called over: whatever the time, the player may get up. */
  private over?: WarHeader['r_ts'];

  override render(): Promise<void> {
    return this.load('list');
  }

  toggleList(_event: Event, tab: HTMLElement): void {
    this.load(tab.dataset.section === 'saved' ? 'saved' : 'list');
  }

  /** Asks for others. Too soon after the last time, the player hears so. */
  refresh(): void {
    const { key, paths } = this.war.mode;
    const stamp = `${key}_refresh_ts`;
    const now = Date.now();
    if (mayRefresh(this.war.framework.getInteger(stamp), now)) {
      this.load('list', paths.refresh, () => this.war.framework.writeInteger(stamp, now));
    } else {
      playSoundEffect('view_battle_list');
      show(`${key}_refresh_container`);
    }
  }

  attackTarget(_event: Event, button: HTMLElement): void {
    this.war.attack(button, button.dataset.enid!);
  }

  dropTarget(_event: Event, button: HTMLElement): void {
    this.war.saved.mark(button.dataset.enid!, true);
    this.war.saved.toggle(button, button.dataset.enid!);
  }

  viewProfile(_event: Event, link: HTMLElement): void {
    this.war.openOpponent(link, link.dataset.enid!);
  }

  /** Whether the player is back on their feet, and gets a new list, the header tells. A refusal may say why not. */
  async revive(_event: Event, button: HTMLElement): Promise<void> {
    const { war } = this;
    const revived = await act(button, request(war.mode.paths.revive!), {
      success: ['response.txn', notRefused],
      req_id: 'BattleArenaTargetList.revive',
    });
    if (!revived) return;
    if (!revived.success && revived.message) toast.outcome(revived);
    await war.readHeader();
  }

  /** In the list that was drawn last. */
  find(enid: string): WarTarget | undefined {
    return this.targets[this.placeOf(enid)];
  }

  /** Who stands after a target there. */
  after(enid: string): WarTarget | undefined {
    return this.targets[this.placeOf(enid) + 1];
  }

  /** A target was saved or dropped elsewhere. */
  follow(): void {
    if (this.tab === 'saved') this.load('saved');
  }

  private placeOf(enid: string): number {
    return this.targets.findIndex(({ eu_id }) => String(eu_id) === enid);
  }

  private async load(tab: Tab, action?: WarPaths['refresh'], answered?: () => void): Promise<void> {
    const { war } = this;
    const { key, paths } = war.mode;
    this.tab = tab;
    this.asked += 1;
    const asked = this.asked;
    this.fill(html('wars_list_wrapper_template', this.texts({ saved: tab === 'saved' })));
    if (war.isDown()) {
      this.drawDown();
      // Where players get up by themselves, the list tells whether they may.
      if (!paths.revive) return;
    }
    playSoundEffect('view_battle_list');
    const reply = await war.framework.ask(request(action ?? (tab === 'saved' ? paths.saved : paths.list)), {
      req_id: `BaseWarsTargetList.${action ? 'refreshTargetList' : LOADS[tab]}`,
      waits: true,
    });
    if (reply.state !== 'answered') return;
    answered?.();
    if (asked !== this.asked || !war.isShown(this)) return;
    if (trueLike(reply.answer.dead)) await this.learnOfDeath(reply.answer);
    else this.drawTargets(reply.answer, `${key}_list_contents`);
  }

  private drawTargets(answer: WarTargets, list: string): void {
    const { war } = this;
    const saved = this.tab === 'saved';
    const targets = listOf(answer.targets);
    this.targets = targets;
    if (saved) for (const { eu_id } of targets) war.saved.mark(eu_id, true);
    const row = (target: WarTarget) => html('wars_target_template', this.texts({ ...target, saved }));
    rows(list, targets, row, { empty: html('wars_no_targets_template', this.texts({ saved })) });
    const ranks = trueLike(answer.rank_available) && answer;
    draw('wars_ranks', html('wars_ranks_template', this.texts({ ranks })));
  }

  /** The server knew it first: the header tells until when. */
  private async learnOfDeath({ respawn }: WarTargets): Promise<void> {
    const { war, asked } = this;
    if (!war.isDown()) await war.readHeader();
    if (asked !== this.asked || !war.isShown(this)) return;
    if (trueLike(respawn)) this.over = war.header.r_ts;
    this.drawDown(respawn !== undefined && !trueLike(respawn));
  }

  /** In the place of the list, until the header says otherwise. */
  drawDown(held = false): void {
    const { war } = this;
    const { key, paths } = war.mode;
    const { r_ts } = war.header;
    const left = (integer(r_ts) ?? 0) - war.framework.serverNow() / 1000;
    const can_revive = Boolean(paths.revive);
    const waits = war.isDown() && left > 0 && !(can_revive && r_ts === this.over);
    const page = { can_revive, seconds: waits && Math.ceil(left), held: held || waits };
    draw(`${key}_list_contents`, html('wars_down_template', this.texts(page)));
    clocks(`${key}_list_contents`);
  }
}
