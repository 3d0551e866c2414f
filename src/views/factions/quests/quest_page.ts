import { integer } from '../../../ui/numbers';

export interface Quest {
  id: number | string;
  num: number | string;
  title: string;
  desc: string;
  locked?: boolean;
  state?: string;
  progress: number | string;
  goal: number | string;
  percent: number | string;
  is_assisting?: string;
  rewards?: { title: string; image: string; qty: number | string }[];
}

export interface QuestBlock {
  quests?: Quest[];
  event_info?: {
    time_left?: number | string;
    event_active?: unknown;
    complete_quests?: number | string;
    total_quests?: number | string;
  };
}

/** What the tab of the quests shows. A quest may be closed as done before its goal is reached. */
export function questPage({ quests = [], event_info = {} }: QuestBlock) {
  const { complete_quests, total_quests, event_active } = event_info;
  return {
    ...event_info,
    has_time: event_info.time_left !== undefined,
    unfinished: Boolean(event_active) && integer(complete_quests) !== integer(total_quests),
    list: quests.map((quest) => ({
      ...quest,
      force_complete: quest.state === 'complete' && Number(quest.progress) < Number(quest.goal),
      status: quest.is_assisting || quest.state,
      is_done: quest.state === 'complete',
    })),
  };
}

/** The rewards of a quest, and nothing where the server says that there are none. */
export function rewardsOf(
  quests: Quest[],
  id: string | undefined,
): Pick<Quest, 'rewards' | 'desc'> | undefined {
  const quest = quests.find((each) => String(each.id) === id);
  return quest && quest.rewards?.length !== 0
    ? { rewards: quest.rewards ?? [], desc: quest.desc }
    : undefined;
}
