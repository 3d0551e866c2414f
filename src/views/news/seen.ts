import { updateBadges } from '../../app/badges';
import { formatTime } from '../../app/controller/format';
import { framework } from '../../plugins/framework';
import { QUIETLY } from '../../ui/action';
import { afterDrawing } from '../../ui/page';

const VIEWS = { feed: 'social', history: 'history', updates: 'news' };

/** The badges needn't tell any more of what the player looks at. Nobody waits for it. */
export const markSeen = (key: keyof typeof VIEWS, req_id: string): void =>
  afterDrawing(async () => {
    const reply = await framework.ask('clear_news_count', {
      req_id,
      dont_track: true,
      ...QUIETLY,
      data: { key, view: VIEWS[key] },
    });
    if (reply.state === 'answered') updateBadges(reply.answer);
  });

/** How long ago something happened. What has no readable time has only just happened. */
export const ageOf = (ts: unknown): string => {
  const age = formatTime(ts as number);
  return age.startsWith('NaN') ? '1s' : age;
};
