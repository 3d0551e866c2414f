import { logAnalyticsEvent } from '../../../app/controller/analytics';
import type { Boss } from '../../../contract/bosses';
import { framework } from '../../../plugins/framework';
import { told } from '../../../plugins/given';
import { QorLanguage } from '../../../plugins/qor_language';
import { act } from '../../../ui/action';
import { setText, toggle } from '../../../ui/dom';
import { plainText } from '../../../ui/markup';
import { exactlyTrue, serverError, trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { toast } from '../../../ui/toast';
import { battleId, isRaid } from '../boss';
import { part } from '../texts';
import { defeated } from './battle_page';
import type { BossBattleDetailsView } from './boss_battle_details_view';
import { drawButtons, sharedKills } from './scene';
import { say, tell } from './strip';

export async function collectRewards(battle: BossBattleDetailsView, button: HTMLElement): Promise<void> {
  logAnalyticsEvent('boss', { action: 'collect_rewards' });
  const { boss } = battle;
  const { id, u_id, s_ts, raid_object: raid } = boss;
  const request = isRaid(boss)
    ? path('do_collect_raid', id, u_id, s_ts, raid?._id ?? '')
    : path('do_collect_boss_new', id, u_id);
  const collected = await act(button, request, {
    req_id: 'BossBattleDetailsView.collectRewards',
    success: ['response.txn', trueLike],
  });
  if (!collected || boss !== battle.boss) return;
  Object.assign(boss, told(collected.answer.boss));
  if (collected.record && !collected.success && boss.action === 'collect') {
    say(plainText(collected.message) || serverError(), 'lost');
    return;
  }
  if (boss.action === 'collect') boss.action = 'locked';
  const { inv_out, xp, cash, msg } = collected.answer.response ?? {};
  boss.contrib = { ...boss.contrib, ...told({ inv: inv_out || undefined, xp, cash }) };
  drawButtons(boss, battle.loadout);
  displayDefeatedBoss(boss, msg);
  framework.notify('boss_attacked', 'goals');
}

/** What the player has put into it and got out of it. */
export function displayDefeatedBoss(boss: Boss, msg?: string): void {
  tell(part('boss_defeated_results_template', defeated(boss, msg)), 'won');
  setText('boss_timer_text', QorLanguage.fetch('boss.recharging_next_atk'));
  toggle('boss_timer', Number(boss.timer?.time) > 0);
}

/** Once for each kill. What it brought stays in view. */
export async function shareRewards(boss: Boss, button: HTMLElement): Promise<void> {
  logAnalyticsEvent('boss', { action: 'share_rewards' });
  const shared = await act(button, path('do_boss_request_collect', boss.id), {
    req_id: 'BossBattleDetailsView.bossPublishShareRewards',
    success: ['txn', exactlyTrue],
  });
  if (!shared) return;
  if (shared.success) {
    sharedKills.keep(battleId(boss), true);
    button.toggleAttribute('disabled', true);
  }
  const { success, answer } = shared;
  if (answer.response?.msg) toast.outcome({ success, message: answer.response.msg });
}
