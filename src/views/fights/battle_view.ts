import { playSoundEffect } from '../../app/controller/sounds';
import { openScreen } from '../../app/open_screen';
import { pointOut } from '../../app/tutorial/point_out';
import { openWaitingReward } from '../../app/waiting_reward';
import type { AnswerTo } from '../../contract';
import type { BossList } from '../../contract/bosses';
import type { FightList, Hitlist } from '../../contract/fights';
import { QorLanguage } from '../../plugins/qor_language';
import { QorView } from '../../plugins/qor_view';
import { html } from '../../ui/markup';
import { serverError } from '../../ui/outcome';
import { scrollPageUp, showPage } from '../../ui/page';
import { findView } from '../../ui/registered';
import { toast } from '../../ui/toast';
import { enterBattle } from '../bosses/list/open_battle';

/** The battle hub: a frame for each of its lists, and the ways into them. */
export class BattleView extends QorView {
  override render(tab: 'battle' | 'hitlist' | 'rivals' | 'boss'): void {
    scrollPageUp();
    showPage(this, QorLanguage.fetch(`header.${tab === 'boss' ? 'bosses' : tab}`), html('battle_template'));
    if (tab !== 'boss') playSoundEffect('view_battle_list');
  }

  /** The form may name the stamina that the next attack spends. */
  showFight(data?: object): Promise<boolean> {
    const options = { req_id: 'BattleView.showFight', ignore_lock: true, data: { ...data } };
    return openScreen('fight_list_view', options);
  }

  showHitlist(): Promise<boolean> {
    return openScreen('fight_hitlist_list_view', { ignore_lock: true });
  }

  showRivals(): Promise<boolean> {
    return openScreen('fight_rival_list_view', { path: 'load_rivals/top_rivals' });
  }

  loadFight(answer: FightList): void {
    this.render('battle');
    findView('fight_list_view').render(answer);
    pointOut(document.querySelector('#battle_list > *'));
  }

  loadHitlist(answer: Hitlist): void {
    this.render('hitlist');
    findView('hitlist_view').render(answer);
  }

  loadRivals(answer: AnswerTo<'load_rivals'>): void {
    this.render('rivals');
    findView('rivals_list_view').render(answer);
  }

  loadBosses(answer: BossList): void {
    this.render('boss');
    openWaitingReward(answer);
    findView('battle_sub_view').render(answer);
  }

  loadBossBattle(answer: AnswerTo<'do_load_raid'>): void {
    if (answer.boss) enterBattle(answer.boss, answer);
    else toast.failure(serverError());
  }
}
