import type { FactionQuest, FactionQuests } from '../../../contract/factions';
import { listOf } from '../../../plugins/given';
import { integer } from '../../../ui/numbers';
import { trueLike } from '../../../ui/outcome';

/** What the tab of the quests shows. */
export function questPage({ quests, event_info }: FactionQuests) {
  const { complete_quests, total_quests, event_active, time_left } = event_info ?? {};
  return {
    tally: event_info && `(${complete_quests}/${total_quests})`,
    has_time: time_left !== undefined,
    unfinished: event_active && integer(complete_quests) !== integer(total_quests),
    list: listOf(quests).map((quest) => ({
      ...quest,
      force_complete: quest.state === 'complete' && Number(quest.progress) < Number(quest.goal),
      is_assisting: trueLike(quest.is_assisting),
      is_done: quest.state === 'complete',
    })),
  };
}

/** The rewards of a quest, and nothing where the server says that there are none. */
export function rewardsOf(quests: FactionQuest[], id: string | undefined) {
  const quest = quests.find((each) => String(each.id) === id);
  const rewards = listOf(quest?.rewards);
  return quest && (rewards.length > 0 || quest.rewards === undefined)
    ? { rewards, desc: quest.desc }
    : undefined;
}
