import { logAnalyticsEvent } from '../../../app/controller/analytics';
import { loadedPlayer } from '../../../app/loaded_player';
import type { Boss } from '../../../contract/bosses';
import { framework } from '../../../plugins/framework';
import { QorLanguage } from '../../../plugins/qor_language';
import { act } from '../../../ui/action';
import { byId } from '../../../ui/dom';
import { plainText } from '../../../ui/markup';
import { exactlyTrue, trueLike } from '../../../ui/outcome';
import { path } from '../../../ui/path';
import { findView } from '../../../ui/registered';
import { toast } from '../../../ui/toast';
import { isOwner, isRaid } from '../boss';
import { openBossShare } from '../share/boss_share_panel_view';
import { part } from '../texts';
import { closeOverlay, say, tell } from './strip';

/** Calls allies to a boss. In a raid, which has other ways for that, it tells how raids are fought. */
export async function bossAskForHelp(boss: Boss, button: HTMLElement): Promise<void> {
  if (isRaid(boss)) {
    logAnalyticsEvent('request_help', { type: 'raid' });
    findView('full_modal').render('raid_help', { title: QorLanguage.fetch('boss.raid_help') });
    return;
  }
  if (!isOwner(boss)) {
    say(QorLanguage.fetch('boss.owner_helps'), 'lost');
    return;
  }
  logAnalyticsEvent('boss', { action: 'request_help' });
  const { titl, cap, img, desc, url } = boss.help ?? {};
  if (framework.getNetwork() === 'fb' && titl && cap && img && desc) {
    framework.plugin('QorSocial', 'qPostFBRequest', [{ method: 'share', href: url }]);
  }
  const asked = await act(button, path('do_boss_request_help', boss.id, 0), {
    req_id: 'BossBattleDetailsView.bossPublishHelpRequest',
    success: ['response.txn', exactlyTrue],
  });
  if (!asked) return;
  logAnalyticsEvent('request_help', { type: 'boss' });
  if (asked.message) say(plainText(asked.message), asked.success ? 'won' : 'lost');
}

export function openShare(boss: Boss): void {
  if (isOwner(boss)) openBossShare(boss);
  else say(QorLanguage.fetch('boss.owner_shares'), 'lost');
}

/** Only allies may help: a stranger can become one. */
export function tellStranger({ u_id }: Boss, message: string): void {
  const player = loadedPlayer();
  const stranger = player && String(u_id) !== String(player.get('user_id')) && u_id;
  tell(part('boss_stranger_template', { message, stranger }), 'lost');
  byId('bb_boss_attack')?.classList.add('disabled');
}

export async function inviteAlly(button: HTMLElement): Promise<void> {
  const invited = await act(button, path('invite_user_new', button.dataset.uid!), {
    req_id: 'InviteView.BossBattleDetailsView',
    success: ['txn', trueLike],
  });
  const text = (name: 'success' | 'fail') => QorLanguage.fetch(`profile_modal.invite_${name}`);
  if (invited?.success) {
    toast.success(text('success'));
    closeOverlay();
  } else if (invited) toast.failure(text('fail'));
}
