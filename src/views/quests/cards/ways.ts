import { openScreen, redirect } from '../../../app/open_screen';
import { framework } from '../../../plugins/framework';
import type { CardKind } from '../../../ui/card_kind';
import { byId } from '../../../ui/dom';
import { path } from '../../../ui/path';
import { standingView } from '../../../ui/registered';

/** Controls that lead from a card to the jobs. Cards share them. */
export const waysToJobs: CardKind['taps'] = {
  'click .bb-go-to-jobs'(card) {
    card.close();
    openScreen('quest_list_view', { req_id: 'InlineCardView.goToQuestList' });
    return false;
  },
  'click .bb_quest_drop'(card, { dataset }) {
    card.close();
    findQuest(dataset.link ?? '');
    return false;
  },
};

/** Leads to the job that an item drops from. The link ends with the item. */
async function findQuest(link: string): Promise<void> {
  const item = link.replaceAll('#', '').split('/').pop() ?? '';
  const reply = await framework.ask(path('find_quest_by_item', item), { req_id: 'InlineCardView.goToQuest' });
  if (reply.state !== 'answered') return;
  const { quests, q_id } = reply.answer;
  if (quests) redirect(reply.answer);
  else if (q_id === undefined) return;
  else if (byId(`quest_entry_${q_id}`) || (await openScreen('quest_list_view'))) highlight(String(q_id));
}

function highlight(job: string): void {
  const list = standingView('quest_view');
  if (list) list.highlightQuest(job);
}
