import { Calendar } from './calendar/calendar';
import { HighLow } from './high_low/high_low';
import type { GameKind } from './kind';
import { Shooter } from './shooter/shooter';

const guide: GameKind['guide'] = {
  feed: 'MiniGameFeedView.render',
  rewards: 'MiniGameNewModalView.render',
  how_to: 'MiniGameNewModalView.render',
};

/** Every game, by the name that the server gives its kind. */
export const kinds: Record<string, GameKind> = {
  calendar: {
    icon: 'icon-key',
    target_icon: 'icon-closed-doors',
    units: 'keys',
    help: { words: 'share_key_text', label: 'share_feed' },
    rewards: 'do_minigame_payoutlist_help',
    how_to: 'do_minigame_payoutlist_help',
    guide,
    bonus: 'clear_words',
    board: Calendar,
  },
  high_roller: {
    icon: 'icon-token',
    target_icon: 'icon-card-play',
    units: 'chips',
    help: { words: 'hr_key_text', label: 'ask_for_help' },
    rewards: 'do_minigame_payoutlist_help',
    how_to: 'do_minigame_payoutlist_help',
    guide,
    resets: true,
    board: HighLow,
  },
  shooter: {
    icon: 'icon-silver-bullet',
    target_icon: 'icon-archery-target',
    units: 'shots',
    help: { words: 'share_shot_text', label: 'ask_for_help' },
    rewards: 'do_minigame_payoutlist_shooter',
    how_to: 'do_minigame_howtoplay',
    guide: {
      feed: 'MinigamePlayViewShooter.feedModal',
      rewards: 'MinigamePlayViewShooter.payoutModal',
      how_to: 'MinigamePlayViewShooter.howToPlayModal',
    },
    board: Shooter,
  },
};
